/*
 * Carries values between memory, JSON text and other values by walking their descriptions. A
 * description function names the parts of a value in a fixed order, and the visitor handed to it
 * decides what happens to each: Reader fills them from parsed JSON, Writer appends them to a text,
 * and Original and Copier pass them from one object to another. References to other objects are
 * put off until all else is in place, both when reading and when copying. The free functions below
 * choose the visitor and hold what it points to while it runs; GetAsset also keeps what it has
 * read, for all who ask later.
 */
#include "engine/data/Describe.h"

#include "engine/data/Json.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <filesystem>
#include <optional>
#include <variant>

namespace
{
// Empty, so that Spell gives every field its own name. Reader keeps a reference to its spelling,
// which by default needs an object that outlives it.
const Spelling OwnSpelling;

/// The name of a field in the text, or nothing if it is not there.
std::optional<std::string_view> Spell(std::string_view field, const Spelling& spelling)
{
    // With {"hp": "health", "mood": ""}, "hp" is looked for as "health", "mood" counts as absent
    // and "name" stays "name". The result is a view into the map or the argument, so it must not
    // outlive them.
    const auto other = spelling.find(field);
    if (other == spelling.end())
        return field;
    return other->second.empty() ? std::nullopt : std::optional<std::string_view>(other->second);
}

// Keeps its place in the tree as a pointer, `here`, and knows members by their address. The JSON
// must therefore stay alive and unchanged until ReadAll has returned.
class Reader : public Description
{
public:
    Reader(const Json& json, const std::string& file) : root(json), here(&json), file(file) {}

    /// For what is stored: the places that do not fit are collected, not reported.
    Reader(const Json& json, std::vector<std::string>& misfits, const Spelling& spelling)
        : root(json), here(&json), misfits(&misfits), spelling(spelling)
    {
    }

    void ReadAll(void* value, DescribeAt describe)
    {
        describe(*this, value);
        for (std::size_t i = 0; i < references.size(); ++i)  // reading one may add others
        {
            // A copy, because reading it may append to the vector and move its elements. The loop
            // counts by index and asks for the size each time for the same reason.
            const Reference reference = references[i];
            // By now `home` may belong to whatever was read last, so the one in force when the
            // reference was met is put back before names are looked up.
            home = reference.home;
            Go(*reference.json, reference.value, reference.read);
        }
    }

    void VisitField(std::string_view name, void* value, DescribeAt describe) override
    {
        const auto spelt = Spell(name, spelling);
        const auto found = spelt ? here->find(*spelt) : here->end();
        // A field that the text leaves out keeps the value it had, which is how defaults work.
        if (found == here->end())
            return;
        // Noted before it is read, so that a field with a faulty value is not reported as unknown
        // as well.
        known.push_back(&*found);
        Go(*found, value, describe);
    }
    // The index must be below the size that BeginList gave, for this access does not check it.
    void VisitItem(std::size_t index, void* item, DescribeAt describe) override { Go((*here)[index], item, describe); }

    void Visit(bool& value) override { Get(value, here->is_boolean(), "true or false"); }
    void Visit(int& value) override
    {
        // Compared as a double, so that 3000000000 is seen to exceed the range before it is
        // narrowed. NAN fails both comparisons and stands for anything that is not a whole number;
        // 2.0 is none either.
        const double number = here->is_number_integer() ? here->get<double>() : NAN;
        const bool fits = number >= std::numeric_limits<int>::min() && number <= std::numeric_limits<int>::max();
        Get(value, fits, "a whole number");
    }
    void Visit(float& value) override
    {
        const double number = here->is_number() ? here->get<double>() : NAN;
        // False for NAN too, so one test turns away what is no number and what a float cannot
        // hold, such as 1e39.
        Get(value, std::abs(number) <= std::numeric_limits<float>::max(), "a number");
    }
    void Visit(std::string& value) override { Get(value, here->is_string(), "a text"); }

    void VisitEnumerator(int& value, std::string_view names) override
    {
        if (here->is_number())
            return VisitNumber(value, names);
        std::string name;
        Visit(name);
        const std::size_t first = names.rfind("values = ");
        // The colons and the comma delimit the whole name, so "Red" does not match "RedDark". The
        // search starts at the list, since the text before it may hold similar names.
        const std::size_t found = names.find("::" + name + ',', first);
        if (found == names.npos)
            return ReportFault("has no value \"" + name + '"');
        // The list starts at -1, so the commas before a name give its value plus one. In "values =
        // {(Kind)-1, Kind::Red, Kind::Blue," two commas come before Blue, which makes it 1.
        value = static_cast<int>(std::count(names.begin() + first, names.begin() + found, ',')) - 1;
    }

    void VisitRecord(void* value, DescribeAt describe) override
    {
        if (!here->is_object())
            return ReportFault("must be a record");
        // Nested records use the same list and cut it back when they end, so from `outer` on it
        // holds just the members that this record has asked for.
        const std::size_t outer = known.size();
        describe(*this, value);
        // The mark is taken away whatever the outcome, so that it silences this one check. Stored
        // text may have fields that are no longer known, so nothing is said about those.
        if (std::exchange(spoilt, nullptr) != here && !misfits)
            for (const auto& [name, member] : here->items())
                if (std::find(known.begin() + outer, known.end(), &member) == known.end())
                    ReportFault("has no field \"" + name + '"');
        known.resize(outer);
    }

    void VisitReference(void* value, const Pointing& pointing) override
    {
        // The address of the value is kept until ReadAll gets to it, so the value must not move
        // while the rest is read.
        if (!here->is_null())  // as a save has it, which never holds any
            references.push_back({here, home, value, pointing.read});
    }

    // The text decides, not the present value: null empties the owner, and anything else is read
    // as a record.
    bool VisitPresence(bool) override { return !here->is_null(); }

    bool BeginList(std::size_t& size) override
    {
        // If it is no list, the size of 0 and the answer false leave the old items in place and
        // visit none.
        size = here->is_array() ? here->size() : 0;
        if (!here->is_array())
            ReportFault("must be a list");
        return here->is_array();
    }

    bool BeginMap(std::vector<std::string>& names) override
    {
        names.clear();
        if (!here->is_object())
            ReportFault("must be a record");
        else
            for (const auto& [name, member] : here->items())
                names.push_back(name);
        // The entries of a map are noted as fields, but they belong to the map and not to the
        // record around it. EndMap drops them again, so it must follow every BeginMap, even a
        // failed one.
        knownBefore.push_back(known.size());
        return false;  // what it does not name stays as it was
    }
    void EndMap() override
    {
        known.resize(knownBefore.back());
        knownBefore.pop_back();
    }

    bool IsText() const override { return here->is_string(); }
    bool IsNumber() const override { return here->is_number(); }
    bool IsList() const override { return here->is_array(); }

    std::string GetFileName() const override { return std::filesystem::path(file).stem(); }

    void ReportFault(const std::string& fault) override
    {
        spoilt = here;
        std::string way = misfits ? "" : file + ':';
        // A bare value has no members to search. If the fault is about the root itself, the search
        // finds nothing and leaves the way as it began.
        if (root.is_structured())
            FindWay(root, way);
        if (misfits)
            misfits->push_back(way.empty() ? "the whole text" : way);
        else
            ReportDataFault(way + ' ' + fault);
    }

private:
    void Go(const Json& json, void* value, DescribeAt describe)
    {
        // The old place comes back afterwards, so the caller can go on to the next field of its
        // own record.
        const Json* outer = std::exchange(here, &json);
        describe(*this, value);
        here = outer;
    }

    template <class T> void Get(T& value, bool fits, const std::string& expected)
    {
        if (fits)
            value = here->get<T>();
        else
            ReportFault("must be " + expected);
    }

    /// Scenes may hold combined flags, which have no name of their own.
    void VisitNumber(int& value, std::string_view names)
    {
        int number = value;
        Visit(number);
        const bool isListed = number >= -1 && number < 126;
        // Stored text may not bring in a number outside the list or one that the list shows as a
        // cast: 7 is refused if "(Kind)7," is there. The bracket and the comma keep 7 from
        // matching 17 or 70. Other data keeps such numbers.
        if (misfits && (!isListed || names.find(')' + std::to_string(number) + ',') != names.npos))
            return ReportFault("has no value " + std::to_string(number));
        value = number;
    }

    /// Appends the way from that value to this place, in which items go by their name or class.
    bool FindWay(const Json& from, std::string& way) const
    {
        // Each attempt appends to `way` and is cut off again if it leads nowhere, so after false
        // the caller has its text back.
        const std::size_t length = way.size();
        for (const auto& [key, item] : from.items())
        {
            way = PlaceIn(way, from.is_array() ? NameIn(item, key) : key);
            // Compared by address, since equal values may occur in many places.
            if (&item == here || (item.is_structured() && FindWay(item, way)))
                return true;
            way.resize(length);
        }
        return false;
    }

    static std::string NameIn(const Json& item, const std::string& key)
    {
        // A name goes before a class; an item with neither goes by its index.
        for (const char* field : {"name", "class"})
            if (item.is_object() && item.contains(field) && item[field].is_string())
                return item[field];
        return key;
    }

    // What VisitReference puts off and ReadAll finishes.
    struct Reference
    {
        const Json* json;
        Entity* home;
        void* value;
        DescribeAt read;
    };

    const Json& root;
    const Json* here;
    std::string file;
    std::vector<std::string>* misfits = nullptr;
    const Spelling& spelling = OwnSpelling;
    const Json* spoilt = nullptr;  // where the last fault was: one about a record is not followed by one for each field
    std::vector<const Json*> known;  // to the records that are being read
    // One entry for each open map, so that maps may nest.
    std::vector<std::size_t> knownBefore;
    std::vector<Reference> references;
};

/// Writes text at once: a tree of JSON values would take four times as long.
class Writer : public Description
{
public:
    explicit Writer(const Spelling& spelling) : spelling(spelling) {}

    void VisitField(std::string_view name, void* value, DescribeAt describe) override
    {
        const auto spelt = Spell(name, spelling);
        // A field without a name in this spelling is left out together with its value, before any
        // comma is written.
        if (!spelt)
            return;
        Separate();
        Write(*spelt);
        json += ':';
        describe(*this, value);
    }
    void VisitItem(std::size_t, void* item, DescribeAt describe) override
    {
        Separate();
        describe(*this, item);
    }

    void Visit(bool& value) override { json += value ? "true" : "false"; }
    void Visit(int& value) override { json += std::to_string(value); }
    void Visit(float& value) override
    {
        char text[32];  // the shortest that reads back to the same number
        // JSON has no infinity and no NaN, so both are written as 0.
        json.append(text, std::to_chars(text, text + sizeof text, std::isfinite(value) ? value : 0.0f).ptr);
    }
    void Visit(std::string& value) override { Write(value); }
    // Written as its number, which Reader takes through VisitNumber. Renumbering an enumeration
    // therefore changes what stored text means.
    void VisitEnumerator(int& value, std::string_view) override { Visit(value); }
    void VisitRecord(void* value, DescribeAt describe) override
    {
        json += '{';
        describe(*this, value);
        json += '}';
    }
    // The field stays in the text, but Reader passes over the null and leaves the pointer as it
    // is.
    void VisitReference(void*, const Pointing&) override { json += "null"; }
    bool VisitPresence(bool isThere) override
    {
        if (!isThere)
            json += "null";
        return isThere;
    }
    // False, so that the list is walked as it stands. Writing must not change the value, for
    // ToJson casts away its const.
    bool BeginList(std::size_t&) override { return json += '[', false; }
    void EndList() override { json += ']'; }
    bool BeginMap(std::vector<std::string>&) override { return json += '{', false; }
    void EndMap() override { json += '}'; }

    std::string json;

private:
    void Separate()
    {
        // The text must not be empty here, and is not inside a record, list or map. A written text
        // ends with a quote, so a bracket at the end is always one that has just been opened.
        if (json.back() != '{' && json.back() != '[')
            json += ',';
    }

    void Write(std::string_view text)
    {
        // signed on every processor: beyond ASCII the library makes sure that the text can be read again
        const auto isSimple = [](signed char letter) { return letter >= ' ' && letter != '"' && letter != '\\'; };
        // Most text is copied between quotes as it is. A line break, for example, lies below the
        // space and goes to the library to be escaped, which also replaces broken UTF-8 instead of
        // throwing.
        if (std::ranges::all_of(text, isSimple))
            json.append(1, '"').append(text).append(1, '"');
        else
            json += Json(text).dump(-1, ' ', false, Json::error_handler_t::replace);
    }

    const Spelling& spelling;
};

/// What a copy takes from its original, in the order of their common description.
using Copied = std::variant<bool, int, float, std::string, std::size_t, std::vector<std::string>, const void*>;

/// Notes what the original holds.
class Original : public Description
{
public:
    // Fields, items and records leave no note of their own: the order alone tells Copier which
    // note belongs to which part.
    void VisitField(std::string_view, void* value, DescribeAt describe) override { describe(*this, value); }
    void VisitItem(std::size_t, void* item, DescribeAt describe) override { describe(*this, item); }
    void VisitRecord(void* value, DescribeAt describe) override { describe(*this, value); }
    void Visit(bool& value) override { notes.push_back(value); }
    void Visit(int& value) override { notes.push_back(value); }
    void Visit(float& value) override { notes.push_back(value); }
    void Visit(std::string& value) override { notes.push_back(value); }
    void VisitEnumerator(int& value, std::string_view) override { notes.push_back(value); }
    // Notes where the pointer itself is stored, not what it points to. It is looked at only in
    // CopyReferences, so the original must still be there then.
    void VisitReference(void* value, const Pointing&) override { notes.push_back(static_cast<const void*>(value)); }
    bool VisitPresence(bool isThere) override { return notes.push_back(isThere), isThere; }
    bool BeginList(std::size_t& size) override { return notes.push_back(size), false; }
    bool BeginMap(std::vector<std::string>& names) override { return notes.push_back(names), false; }

    std::vector<Copied> notes;
};

/// Fills the copy from those notes.
template <class AddReference> class Copier : public Description
{
public:
    // Points into the vector, which must outlive the copier and must not grow meanwhile.
    Copier(std::vector<Copied>& notes, AddReference addReference) : next(notes.data()), addReference(addReference) {}

    void VisitField(std::string_view, void* value, DescribeAt describe) override { describe(*this, value); }
    void VisitItem(std::size_t, void* item, DescribeAt describe) override { describe(*this, item); }
    void VisitRecord(void* value, DescribeAt describe) override { describe(*this, value); }
    void Visit(bool& value) override { Take(value); }
    void Visit(int& value) override { Take(value); }
    void Visit(float& value) override { Take(value); }
    void Visit(std::string& value) override { Take(value); }
    void VisitEnumerator(int& value, std::string_view) override { Take(value); }
    void VisitReference(void* value, const Pointing& pointing) override
    {
        const void* from = nullptr;
        Take(from);
        addReference(value, from, pointing.copy);
    }
    // The note replaces what the copy says of itself, so that it gains or loses its owned entity
    // as the original has it.
    bool VisitPresence(bool isThere) override { return Take(isThere), isThere; }
    // True, so that the copy makes its list anew at the size of the original, and old items do not
    // linger.
    bool BeginList(std::size_t& size) override { return Take(size), true; }
    bool BeginMap(std::vector<std::string>& names) override { return Take(names), true; }

private:
    // Each note can be taken once, as it is moved out. If the two walks differ in the type of a
    // part, std::get throws; nothing checks for running past the last note, so both must visit the
    // same parts.
    template <class T> void Take(T& value) { value = std::move(std::get<T>(*next++)); }

    Copied* next;
    AddReference addReference;
};
}  // namespace

std::string FindValueName(std::string_view spelledValues, int number)
{
    const std::size_t first = spelledValues.rfind("values = {") + 10;
    std::string_view rest = spelledValues.substr(first);
    // Cuts off one entry for each step from -1. For 1 in "values = {(Kind)-1, Kind::Red,
    // Kind::Blue," two cuts leave " Kind::Blue", of which "Blue" is returned.
    for (int each = -1; each < number && !rest.empty(); ++each)
        rest.remove_prefix(std::min(rest.find(',') + 1, rest.size()));
    const std::string_view value = rest.substr(0, rest.find(','));
    const std::size_t colons = value.rfind("::");  // "(Kind)7" has no name
    // A cast to a nested type, such as "(Quest::Kind)7", has colons too, so the bracket is what
    // tells it from a name.
    return colons != value.npos && value.find(')') == value.npos ? std::string(value.substr(colons + 2)) : "";
}

const Asset& GetAsset(const std::string& path, const AssetKind& kind)
{
    static std::map<std::pair<std::string, DescribeAt>, Asset> records;
    static std::map<std::string, Asset> entities;  // whatever class asks for them
    // One file may be read as several types of record, so the describing function is part of that
    // key. Entries of a std::map do not move, so the reference stays valid while nested calls add
    // more.
    Asset& asset = kind.getEntity ? entities[path] : records[{path, kind.describe}];
    std::error_code unusable;  // a path that is too long, for example: there is no such file either
    // A missing or faulty file leaves the entry without a value, so the next request tries again.
    if (asset.value || !std::filesystem::is_regular_file(path, unusable))
        return asset;
    if (const ParsedJson json = ParseJsonFile(path))
    {
        asset = {kind.make(), kind.getEntity};  // known from now on, for assets may point to each other
        // References are read last. If this file names a second one that names this one, the
        // second finds this asset with its other fields already filled, and no endless reading
        // starts.
        ReadJson(json, path, asset.value.get(), kind.describe);
    }
    return asset;
}

// Walks the original first and the copy second, with the same function so that the notes line up.
// References are only collected, by address, so neither object may move or go before
// CopyReferences.
DescribedCopy::DescribedCopy(void* to, void* from, DescribeAt describe)
{
    Original original;
    describe(original, from);
    const auto addReference = [this](void* to, const void* from, auto copy) { references.push_back({to, from, copy}); };
    Copier copier(original.notes, addReference);
    describe(copier, to);
}

void DescribedCopy::CopyReferences(const Twins& twins) const
{
    for (const Reference& reference : references)
        reference.copy(reference.to, reference.from, twins);
}

void Describe(Description& description, Color& color)
{
    // Of the visitors here only Reader can say that it has a text, so colours are written and
    // copied as records.
    if (!description.IsText())
        return description.VisitRecord(&color,
                                       [](Description& description, void* value)
                                       {
                                           Color& color = *static_cast<Color*>(value);
                                           DescribeFields(description, color, "r, g, b, a", color.r, color.g, color.b,
                                                          color.a);
                                       });
    std::string hex;
    description.Visit(hex);
    unsigned value = 0;
    const char* const end = hex.data() + hex.size();
    const bool isRead = hex.starts_with('#') && std::from_chars(hex.data() + 1, end, value, 16).ptr == end;
    // The sign and six digits make 7, with alpha 9. More than eight digits may overflow and still
    // be read to the end, so the length has to rule them out.
    if (!isRead || (hex.size() != 7 && hex.size() != 9))
        return description.ReportFault("must be a colour such as \"#FF8000\"");
    // "#FF8000C0" splits into FF8000 for the colour and C0, which is 192, for an alpha of about
    // 0.75.
    color = hex.size() == 7 ? ColorOf(value) : ColorOf(value >> 8, (value & 0xFF) / 255.0f);
}

void DescribeVector(Description& description, float* values, int size)
{
    if (description.IsList())
    {
        std::size_t given = 0;
        description.BeginList(given);
        // A wrong count changes none of the numbers.
        if (given != static_cast<std::size_t>(size))
            return description.ReportFault("must be a list of " + std::to_string(size) + " numbers");
        for (int i = 0; i < size; ++i)
            description.VisitItem(i, values + i, DescribeAs<float>);
        return description.EndList();
    }
    // A lambda that captures nothing can become a DescribeAt, so the pointer and the size travel
    // through the value argument instead.
    struct Vector
    {
        float* values;
        int size;
    } vector{values, size};
    description.VisitRecord(&vector,
                            [](Description& description, void* value)
                            {
                                const Vector& vector = *static_cast<Vector*>(value);
                                // The names come from "xyzw", so the size may be 4 at most.
                                for (int i = 0; i < vector.size; ++i)
                                    description.VisitField({&"xyzw"[i], 1}, vector.values + i, DescribeAs<float>);
                            });
}

std::string_view TakeName(std::string_view& names)
{
    const std::string_view name = names.substr(0, names.find(','));
    // "a, b, c" gives "a" and leaves "b, c". After the last name nothing else is found, and the
    // minimum empties the view.
    names.remove_prefix(std::min(names.size(), names.find_first_not_of(", ", name.size())));
    return name;
}

void ReadJson(const std::string& json, const std::string& file, void* value, DescribeAt describe)
{
    const Json parsed = ParseJson(json, file);
    if (!parsed.is_null())
        Reader(parsed, file).ReadAll(value, describe);
}

void ReportClass(Description& description, const std::string& name, const std::type_info& wanted)
{
    // Either no class was named or it is a known one of the wrong kind; otherwise the name itself
    // is unknown.
    if (name.empty() || HasClass(name))
        description.ReportFault("must have the class of a " + NameOf(wanted));
    else
        description.ReportFault("finds no class " + name + " with a DESCRIBE");
}

std::vector<std::string> ReadStoredJson(const std::string& json, void* value, DescribeAt describe,
                                        const Spelling& spelling)
{
    std::vector<std::string> misfits;
    const Json parsed = ParseStoredJson(json);
    // An empty text leaves the value alone and returns no misfits, just like a text that fits.
    if (!json.empty())
        Reader(parsed, misfits, spelling).ReadAll(value, describe);
    return misfits;
}

bool IsRecord(const std::string& json) { return ParseStoredJson(json).is_object(); }

ParsedJson ParseJsonFile(const std::string& file)
{
    auto parsed = std::make_shared<Json>(ParseJson(TextOfFile(file), file));
    // The shared pointer still destroys a Json, although its type no longer tells.
    return parsed->is_null() ? nullptr : parsed;
}

void ReadJson(const ParsedJson& json, const std::string& file, void* value, DescribeAt describe)
{
    // The pointer must come from ParseJsonFile and must not be null, for the cast checks neither.
    Reader(*static_cast<const Json*>(json.get()), file).ReadAll(value, describe);
}

std::string WriteJson(void* value, DescribeAt describe, const Spelling& spelling)
{
    static thread_local std::string space;  // kept, for growing to the length of a save takes long
    Writer writer(spelling);
    // Taken out of `space` while in use, so that a description that calls WriteJson itself gets
    // another buffer and does not write into this one.
    writer.json = std::exchange(space, {});
    writer.json.clear();
    describe(writer, value);
    // The caller gets a copy, and the buffer goes back with its full capacity for the next call on
    // this thread.
    std::string json = writer.json;
    space = std::move(writer.json);
    return json;
}
