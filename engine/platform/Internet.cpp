#include "engine/platform/Platform.h"

#include <curl/curl.h>
#include <memory>

bool Platform::AskServer(const std::string& address)
{
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> request(curl_easy_init(), curl_easy_cleanup);
    curl_easy_setopt(request.get(), CURLOPT_URL, address.c_str());
    curl_easy_setopt(request.get(), CURLOPT_NOBODY, 1L);
    curl_easy_setopt(request.get(), CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(request.get(), CURLOPT_TIMEOUT_MS, 2000L);
    curl_easy_setopt(request.get(), CURLOPT_NOSIGNAL, 1L);    // it may not run on the main thread
    curl_easy_setopt(request.get(), CURLOPT_QUICK_EXIT, 1L);  // nor wait for the look-up of the name
    return curl_easy_perform(request.get()) == CURLE_OK;
}
