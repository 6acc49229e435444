#pragma once
#include "engine/base/Call.h"
#include "engine/base/Color.h"
#include "engine/base/Entity.h"
#include "engine/data/Faults.h"

#include <glm/fwd.hpp>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <unordered_map>
#include <vector>

/// Begins the description of a class, in its source file:
///     DESCRIBE(Class) { Base::Describe(description); FIELDS(a, b, c); OPERATION(D); }
/// A record names all its fields, inherited ones first; an entity those that data may fill.
#define DESCRIBE(Class)                                                                                                \
    [[maybe_unused]] static const bool is##Class##Known = KnowClass(NameOf(typeid(Class)), New<Class>);                \
    void Class::Describe([[maybe_unused]] Description& description)
#define FIELDS(...) DescribeFields(description, *this, #__VA_ARGS__, __VA_ARGS__)
#define OPERATION(name)                                                                                                \
    description.VisitOperation(OperationOf<&std::remove_reference_t<decltype(*this)>::name>(#name, *this))

using DescribeAt = void (*)(Description& description, void* value);

/// Tells for entities that have been copied which is the copy.
using Twins = std::unordered_map<const Entity*, Entity*>;

/// How to read a value that points to something else, and how to copy it.
struct Pointing
{
    DescribeAt read;
    void (*copy)(void* to, const void* from, const Twins& twins);
};

/// An operation of one object that data may call.
struct Operation
{
    std::string_view name;
    void* object;
    const std::type_info* const* takes;  // the type of each argument, then null
    void (*call)(void* object, Arguments arguments);
    std::shared_ptr<void> (*readArgument)(Description& description);  // null unless it takes one that data can hold
    std::shared_ptr<void> (*copyArgument)(const std::shared_ptr<void>& argument, const Twins& twins);
};

/// Visits what a value consists of: to fill it from data, to write it down, to copy it or to find an operation.
class Description
{
public:
    virtual ~Description() = default;
    virtual void VisitOperation(const Operation&) {}
    virtual void VisitField(std::string_view, void*, DescribeAt) {}
    virtual void VisitItem(std::size_t, void*, DescribeAt) {}

    virtual void Visit(bool&) {}
    virtual void Visit(int&) {}
    virtual void Visit(float&) {}
    virtual void Visit(std::string&) {}
    virtual void VisitEnumerator(int&, std::string_view) {}
    virtual void VisitRecord(void*, DescribeAt) {}
    virtual void VisitReference(void*, const Pointing&) {}           // read after all else, and never written
    virtual bool VisitPresence(bool isThere) { return isThere; }     // of an owned entity
    virtual bool BeginList(std::size_t& /*size*/) { return false; }  // true if the list must be made anew
    virtual void EndList() {}
    virtual bool BeginMap(std::vector<std::string>& /*names*/) { return false; }  // the same; its values are fields
    virtual void EndMap() {}
    virtual void ReportFault(const std::string&) {}

    // What may be written in two ways asks which it is.
    virtual bool IsText() const { return false; }
    virtual bool IsNumber() const { return false; }
    virtual bool IsList() const { return false; }

    /// The name of the file that is being read, without its ending: what goes by it need not say its id again.
    virtual std::string GetFileName() const { return ""; }

    /// Whose data is being read. What it refers to by name is looked for near it.
    Entity* home = nullptr;
};

// How each type is described. One more function of this name teaches data another type.

template <class T>
requires requires(Description& description, T& value) { description.Visit(value); }
void Describe(Description& description, T& value) { description.Visit(value); }

template <class T>
requires requires(Description& description, T& value) { value.Describe(description); }
void Describe(Description& description, T& value)
{
    const auto describe = [](Description& description, void* value) { static_cast<T*>(value)->Describe(description); };
    description.VisitRecord(&value, describe);
}

/// The compiler spells the names of the values -1 to 254 in the name of the inner function.
template <class T> std::string_view SpellValues()
{
    return []<int... i>(std::integer_sequence<int, i...>)
    {
        return []<T... values>() { return __PRETTY_FUNCTION__; }
        .template operator()<static_cast<T>(i - 1)...>();
    }
    (std::make_integer_sequence<int, 256>());
}
std::string FindValueName(std::string_view spelledValues, int number);

/// "ch0Saudara" for QuestMarkerTarget::ch0Saudara; empty if the enumeration has no name for it.
template <class T> std::string NameOfValue(T value) { return FindValueName(SpellValues<T>(), static_cast<int>(value)); }

template <class T>
requires std::is_enum_v<T>
void Describe(Description& description, T& value)
{
    int number = static_cast<int>(value);
    description.VisitEnumerator(number, SpellValues<T>());
    if (number != static_cast<int>(value))  // what is only written may be constant
        value = static_cast<T>(number);
}

template <class T>
concept Described = requires(Description& description, T& value)
{
    Describe(description, value);
};

template <class T> void DescribeAs(Description& description, void* value)
{
    static_assert(Described<T>, "data cannot hold this type until it describes itself");
    Describe(description, *static_cast<T*>(value));
}

/// {"r": 1, "g": 0.5, "b": 0, "a": 1}, and in scenes also "#FF8000" or "#FF8000C0"
void Describe(Description& description, Color& color);

/// What fields are called in a text that has other names for some. Those without a name are not in it.
using Spelling = std::map<std::string, std::string, std::less<>>;

/// Fills the value. What does not fit is reported with its place and leaves the field as it was.
void ReadJson(const std::string& json, const std::string& file, void* value, DescribeAt describe);
std::vector<std::string> ReadStoredJson(const std::string& json, void* value, DescribeAt describe,
                                        const Spelling& spelling);
std::string WriteJson(void* value, DescribeAt describe, const Spelling& spelling);

/// Whether it is a whole record, which a file that was cut off is not.
bool IsRecord(const std::string& json);

/// JSON that has been parsed, but not read yet. Any thread may do that. Null if it is faulty.
using ParsedJson = std::shared_ptr<const void>;
ParsedJson ParseJsonFile(const std::string& file);
void ReadJson(const ParsedJson& json, const std::string& file, void* value, DescribeAt describe);

template <class T> void FromJson(T& value, const std::string& json, const std::string& file = "json")
{
    ReadJson(json, file, &value, DescribeAs<T>);
}

/// The same for what lies on a player's disk, perhaps from another version of the game; an empty text has nothing.
/// Unknown fields are ignored, and so are numbers that an enumeration has no name for. Returns the places that did not
/// fit: a field keeps its value there, and an item of a list keeps its place, but is as new.
template <class T>
std::vector<std::string> FromStoredJson(T& value, const std::string& json, const Spelling& spelling = {})
{
    return ReadStoredJson(json, &value, DescribeAs<T>, spelling);
}

template <class T> std::string ToJson(const T& value, const Spelling& spelling = {})
{
    // one description serves both ways; this one only reads
    return WriteJson(const_cast<T*>(&value), DescribeAs<T>, spelling);
}

/// Gives one value all that data has set in another one of its kind.
class DescribedCopy
{
public:
    DescribedCopy(void* to, void* from, DescribeAt describe);

    /// Comes second, when all is there that may be pointed to. What points to a part of the original gets its twin.
    void CopyReferences(const Twins& twins) const;

private:
    struct Reference
    {
        void* to;
        const void* from;
        void (*copy)(void* to, const void* from, const Twins& twins);
    };
    std::vector<Reference> references;
};

void DescribeVector(Description& description, float* values, int size);

/// {"x": 1, "y": 2, "z": 3}, and in scenes also [1, 2, 3]
template <int size> void Describe(Description& description, glm::vec<size, float>& vector)
{
    DescribeVector(description, &vector[0], size);
}

template <class T> void Describe(Description& description, std::vector<T>& list)
{
    std::size_t size = list.size();
    if (description.BeginList(size))
        list = std::vector<T>(size);
    for (std::size_t i = 0; i < size; ++i)
        description.VisitItem(i, &list[i], DescribeAs<T>);
    description.EndList();
}

/// {"main": "red", "sign": "JUS"}
template <class T> void Describe(Description& description, std::map<std::string, T>& map)
{
    std::vector<std::string> names;
    for (const auto& [name, value] : map)
        names.push_back(name);
    if (description.BeginMap(names))
        map.clear();
    for (const std::string& name : names)
        description.VisitField(name, &map[name], DescribeAs<T>);
    description.EndMap();
}

/// That something of this class does not fit, and why.
void ReportClass(Description& description, const std::string& name, const std::type_info& wanted);

/// An entity whose class the data may choose: {"class": "DayNightExecution", ...}
template <class T> void Describe(Description& description, std::unique_ptr<T>& entity)
{
    const auto describe = [](Description& description, void* value)
    {
        auto& entity = *static_cast<std::unique_ptr<T>*>(value);
        const std::string before = entity ? NameOf(typeid(*entity)) : "";
        std::string name = before;
        description.VisitField("class", &name, DescribeAs<std::string>);
        if (!entity || name != before)
        {
            std::unique_ptr<Entity> made(name.empty() ? New<T>() : NewOfClass(name));
            T* const fitting = dynamic_cast<T*>(made.get());
            if (!fitting)
                return ReportClass(description, name, typeid(T));
            made.release();
            entity.reset(fitting);
        }
        entity->Describe(description);
    };
    if (description.VisitPresence(entity != nullptr))
        description.VisitRecord(&entity, describe);
    else
        entity.reset();
}

/// A list of mixed kinds never holds null: what could not be read is left out.
template <class T> void Describe(Description& description, std::vector<std::unique_ptr<T>>& list)
{
    Describe<std::unique_ptr<T>>(description, list);
    std::erase(list, nullptr);
}

/// Content that is read once from its file, shared by all and never changed.
struct Asset
{
    std::shared_ptr<void> value;
    const Entity* (*getEntity)(void* value) = nullptr;  // null if it is a plain record
};

/// How to read an asset of one type.
struct AssetKind
{
    std::shared_ptr<void> (*make)();
    DescribeAt describe;
    const Entity* (*getEntity)(void* value);
};
const Asset& GetAsset(const std::string& path, const AssetKind& kind);

/// The asset of that file, or null. An entity may be of any class derived from T.
template <class T> const T* LoadAsset(const std::string& path)
{
    using Holder = std::conditional_t<std::is_base_of_v<Entity, T>, std::unique_ptr<T>, T>;
    AssetKind kind{};
    kind.make = []() -> std::shared_ptr<void> { return std::make_shared<Holder>(); };
    kind.describe = DescribeAs<Holder>;
    if constexpr (std::is_base_of_v<Entity, T>)
    {
        kind.getEntity = [](void* value) -> const Entity* { return static_cast<Holder*>(value)->get(); };
        const Asset& asset = GetAsset(path, kind);  // as whoever asked for it first has made it
        return asset.value ? dynamic_cast<const T*>(asset.getEntity(asset.value.get())) : nullptr;
    }
    else
        return static_cast<const T*>(GetAsset(path, kind).value.get());
}

/// An asset, by the path of its file.
template <class T> void Describe(Description& description, const T*& asset)
{
    const auto read = [](Description& description, void* value)
    {
        std::string path;
        description.Visit(path);
        const T*& asset = *static_cast<const T**>(value);
        asset = path.empty() ? nullptr : LoadAsset<T>(path);
        if (!asset && !path.empty())
            description.ReportFault("finds no " + NameOf(typeid(T)) + " in \"" + path + '"');
    };
    const auto copy = [](void* to, const void* from, const Twins&)
    { *static_cast<const T**>(to) = *static_cast<const T* const*>(from); };
    description.VisitReference(&asset, {read, copy});
}

// What the macros use.

/// Stands for any value but a base class, so that inherited fields count one by one.
template <class Record> struct AnyValue
{
    template <class T>
    requires(!std::is_base_of_v<T, Record>) operator T() const;
};

template <class T, class... Fields>
concept HasMoreFields = requires
{
    T{AnyValue<T>(), (static_cast<Fields*>(nullptr), AnyValue<T>())...};
};

std::string_view TakeName(std::string_view& names);  // the first of "a, b, c"

template <class T, class... Fields>
void DescribeFields(Description& description, const T&, std::string_view names, Fields&... fields)
{
    if constexpr (!std::is_base_of_v<Entity, T>)
        static_assert(std::is_aggregate_v<T> && !HasMoreFields<T, Fields...>,
                      "FIELDS must name every field of a record, which has no constructor");
    (description.VisitField(TakeName(names), &fields, DescribeAs<Fields>), ...);
}

template <class... Types> constexpr const std::type_info* typesOf[] = {&typeid(Types)..., nullptr};

template <class T> std::shared_ptr<void> ReadArgument(Description& description)
{
    T* argument = new T();
    std::shared_ptr<void> owner(argument);
    Describe(description, *argument);
    return owner;
}

/// Only a reference differs in the copy of an object, for it may lead to a part of that object.
template <class T> std::shared_ptr<void> CopyArgument(const std::shared_ptr<void>& argument, const Twins& twins)
{
    if constexpr (requires(T value, Description & description) { CopyReference(value, value, twins); })
    {
        auto copy = std::make_shared<T>();
        CopyReference(*copy, *static_cast<const T*>(argument.get()), twins);
        return copy;
    }
    else
        return argument;
}

template <auto operation, class T> Operation OperationOf(std::string_view name, T& object)
{
    const auto describe = [&]<class Result, class Owner, class... Taken>(Result (Owner::*)(Taken...))
    {
        Operation described{name, &object, typesOf<std::remove_cvref_t<Taken>...>};
        described.call = [](void* object, Arguments arguments)
        {
            const auto call = [&](const auto&... taken) { (static_cast<T*>(object)->*operation)(taken...); };
            CallWith<std::remove_cvref_t<Taken>...>(arguments, call);
        };
        if constexpr (sizeof...(Taken) == 1 && (Described<std::remove_cvref_t<Taken>> && ...))
        {
            described.readArgument = ReadArgument<std::remove_cvref_t<Taken>...>;
            described.copyArgument = CopyArgument<std::remove_cvref_t<Taken>...>;
        }
        return described;
    };
    return describe(operation);
}
