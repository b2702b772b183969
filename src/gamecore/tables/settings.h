/*
 * Loads one JSON design file into a record of type T and gives read access to it through * and ->.
 * Loading parses the text, checks its shape against the fields that RECORD lists for T, and only
 * then fills the value. A parse or shape error throws a TableError that names the file and, for a
 * wrong field, its path.
 */
#pragma once
#include "gamecore/tables/design_file.h"
#include "platform/record.h"
#include "platform/text.h"

namespace kx {

// One record of settings, from a JSON file. Its fields are read as kArenaBaseTable->resetDiamond.
template<class T> class Settings : public DesignFile {
public:
    explicit Settings(std::string_view file) : DesignFile(file) {}

    void load() override {
        std::string error;
        auto doc = JsonDoc::parse(read(".json"), &error);
        if (!doc) throw TableError(str(file(), ", ", error));
        check<T>(doc->root(), "");
        // Starts from the defaults, so an optional field that is absent now keeps nothing from an
        // earlier load. The check comes first, so a file it rejects leaves the old value in place.
        m_value = {};
        readJson(doc->root(), m_value);
    }
    const T& operator*() const { return m_value; }
    const T* operator->() const { return &m_value; }

private:
    // readJson() tolerates missing and mistyped fields for the servers' sake. Our own files must be complete.
    template<class U> void check(JsonView in, const std::string& place) const {
        // Never dereferenced: its type alone lets forEachField() and the checkList() overloads
        // deduce what to check.
        constexpr const U* kind = nullptr;
        if constexpr (Record<U>) {
            if (!in.size()) fail(in, place);
            std::size_t i = 0;
            forEachField(kind, [&]<class F>(const char* name, F U::*) {
                // A record may be an object, read by field name, or a list, read in RECORD order;
                // i advances only for a list.
                check<F>(in.isObject() ? in[name] : in.at(i++), place + (place.empty() ? "" : ".") + name);
            });
        } else if constexpr (std::is_same_v<U, std::string>) {
            if (!in.text()) fail(in, place);
        } else if constexpr (std::is_arithmetic_v<U> || std::is_enum_v<U>) {
            if (!in.real()) fail(in, place);
        } else {
            // Takes vectors and optionals. A field of another kind does not compile until it has
            // an overload of its own.
            checkList(in, place, kind);
        }
    }
    template<class U> void checkList(JsonView in, const std::string& place, const std::vector<U>*) const {
        if (!in || in.text()) fail(in, place);
        // Places count from 1: a missing limit in the second entry of buyLevel is reported as
        // buyLevel[2].limit.
        for (std::size_t i = 0; i < in.size(); ++i) check<U>(in.at(i), str(place, "[", i + 1, "]"));
    }
    template<class U> void checkList(JsonView in, const std::string& place, const std::optional<U>*) const {
        // Only an optional field may be missing; if present, its type is checked like any other.
        if (in) check<U>(in, place);
    }
    [[noreturn]] void fail(JsonView found, const std::string& place) const {
        throw TableError(str(file(), ", ", place, ": ", found ? "found " + found.compact() : "it is missing"));
    }

    T m_value;
};

}  // namespace kx
