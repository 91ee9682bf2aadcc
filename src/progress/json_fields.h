// Says once how the members of a record stand in its JSON object; one pair of functions then writes and reads them all.
//
//     constexpr JsonField<vqNpcData> fields[] = {json<&vqNpcData::npcIndex>("npcIndex"), ...};
#pragma once
#include "canvas/json.h"
#include "engine/string_helper.h"

namespace progress {

// By type: int a number, int64_t its decimal text, bool the number 1 or 0, float a number of which whole seconds
// return. Each reader answers whether the value was of its kind; another one counts as 0, "" or false.
inline canvas::Json toJson(int value) { return value; }
inline canvas::Json toJson(int64_t value) { return std::to_string(value); }
inline canvas::Json toJson(bool value) { return int(value); }
inline canvas::Json toJson(double value) { return value; }
inline canvas::Json toJson(const std::string& value) { return value; }
inline bool fromJson(const canvas::Json& json, int& value) { return value = int(json.number()), json.isNumber(); }
inline bool fromJson(const canvas::Json& json, int64_t& value) {
    return value = vqStringHelper::parseLongLong(json.text()), json.isText();
}
inline bool fromJson(const canvas::Json& json, bool& value) {
    return value = json.isNumber() && json.number() == 1, json.isNumber();
}
template<std::floating_point Real> bool fromJson(const canvas::Json& json, Real& value) {
    return value = Real(json.number()), json.isNumber();
}
inline bool fromJson(const canvas::Json& json, std::string& value) { return value = json.text(), json.isText(); }
template<class T>
requires requires(const T& record) { record.makeJsonValue(); }
canvas::Json toJson(const T& record) { return record.makeJsonValue(); }
template<class T>
requires requires(T& record, const canvas::Json& json) { record.initFromJsonValue(json); }
bool fromJson(const canvas::Json& json, T& record) { return record.initFromJsonValue(json); }

template<class Record> struct JsonField {
    const char* key;
    canvas::Json (*write)(const Record&);
    bool (*read)(Record&, const canvas::Json&);
};

template<class Member> struct RecordOf;
template<class T, class Record> struct RecordOf<T Record::*> { using Type = Record; };

template<auto member> constexpr auto json(const char* key) {
    using Record = typename RecordOf<decltype(member)>::Type;
    return JsonField<Record>{key, [](const Record& record) { return toJson(record.*member); },
                             [](Record& record, const canvas::Json& value) { return fromJson(value, record.*member); }};
}

template<auto member> constexpr auto jsonSwitch(const char* key) { // a bool as true or false
    using Record = typename RecordOf<decltype(member)>::Type;
    return JsonField<Record>{
        key, [](const Record& record) { return canvas::Json(record.*member); },
        [](Record& record, const canvas::Json& value) { return record.*member = value.flag(), value.isFlag(); }};
}

template<auto member> constexpr auto jsonExact(const char* key) { // a float with its fraction
    using Record = typename RecordOf<decltype(member)>::Type;
    return JsonField<Record>{key, [](const Record& record) { return canvas::Json(double(record.*member)); },
                             [](Record& record, const canvas::Json& value) {
                                 return record.*member = float(value.real()), value.isNumber();
                             }};
}

template<class Record, class Fields>
void writeFields(canvas::Json& object, const Record& record, const Fields& fields) {
    for (auto& field : fields)
        object.set(field.key, field.write(record));
}

// How many members every record has ever had: without one of them it is damaged. The later ones are missing in old
// records, and stay as they are.
enum class FromTheFirst : size_t {};

struct AnyMember {
    template<class T> operator T() const;
};
template<class Record, class... Members> constexpr size_t membersOf() { // of a struct without constructors
    if constexpr (requires { Record{Members()..., AnyMember()}; })
        return membersOf<Record, Members..., AnyMember>();
    else
        return sizeof...(Members);
}
template<class Record> constexpr size_t notInJson = 0; // members that are worked out, or come another way

// False when such a member is missing or one is of another kind; the rest is read all the same.
template<class Record, size_t n>
bool readFields(const canvas::Json& object, std::type_identity_t<Record>& record, const JsonField<Record> (&fields)[n],
                FromTheFirst needed = FromTheFirst(0)) {
    static_assert(n + notInJson<Record> == membersOf<Record>(), "a member without a row is lost with the next start");
    bool sound = true;
    for (size_t i = 0; i < n; ++i)
        if (i < size_t(needed) || object.has(fields[i].key))
            sound = fields[i].read(record, object[fields[i].key]) && sound;
    return sound;
}
}
