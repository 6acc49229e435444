# Tells ctest the suites of the tests. Each runs in a process of its own, which builds the models of its scenes once. So
# does each test with a parameter, for it takes long.
execute_process(COMMAND ${TESTS} --gtest_list_tests WORKING_DIRECTORY ${HOME} OUTPUT_VARIABLE LIST RESULT_VARIABLE FAULT)
if(FAULT)
    message(FATAL_ERROR "The tests cannot be listed: ${FAULT}")
endif()

function(add_tests NAME FILTER)
    add_test(${NAME} ${TESTS} --gtest_brief=1 --gtest_filter=${FILTER})
    set_tests_properties(${NAME} PROPERTIES TIMEOUT 600 WORKING_DIRECTORY ${HOME})
endfunction()

string(REGEX REPLACE "\n" ";" LINES "${LIST}")
foreach(LINE IN LISTS LINES)
    if(LINE MATCHES "^([A-Za-z0-9_/]+)\\.")
        set(SUITE ${CMAKE_MATCH_1})
        set(IS_LISTED FALSE)
    elseif(LINE MATCHES "^  ([A-Za-z0-9_]+)/([A-Za-z0-9_]+)")
        set(TEST ${SUITE}.${CMAKE_MATCH_1}/${CMAKE_MATCH_2})
        add_tests(${TEST} ${TEST})
    elseif(LINE MATCHES "^  " AND NOT IS_LISTED)
        add_tests(${SUITE} ${SUITE}.*)
        set(IS_LISTED TRUE)
    endif()
endforeach()
set_tests_properties(WholeStory PROPERTIES COST 1000 TIMEOUT 1800) # begins first, for it takes longest
