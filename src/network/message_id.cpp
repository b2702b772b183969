/*
 * Answers questions about a message from one constant table, which the preprocessor fills from
 * network/messages.def. Lookups go through two hash indexes, one by id and one by name, each built
 * at its first use. partnerOf chains both, from id to name and back to an id. A miss gives an
 * empty view, false or the id 0.
 */
#include "network/message_id.h"

#include <string>
#include <unordered_map>

namespace kx {

namespace {

struct Row {
    MSG_ID id;
    std::string_view name, command;
    bool isQuery = false;
};
constexpr Row kRows[] = {
#define MESSAGE(name, id, command) {MSG_ID::name, #name, command},
#define QUERY(name, id, command) {MSG_ID::name, #name, command, true},
#include "network/messages.def"
#undef MESSAGE
};

const Row* find(MSG_ID id) {
    static const auto index = [] {
        std::unordered_map<MSG_ID, const Row*> out;
        for (const Row& row : kRows) out[row.id] = &row;
        return out;
    }();
    auto found = index.find(id);
    return found == index.end() ? nullptr : found->second;
}

}  // namespace

std::string_view messageName(MSG_ID id) {
    const Row* row = find(id);
    return row ? row->name : std::string_view();
}

std::string_view MESSAGE_CMD(MSG_ID id) {
    const Row* row = find(id);
    return row ? row->command : std::string_view();
}

bool isQuery(MSG_ID id) {
    const Row* row = find(id);
    return row && row->isQuery;
}

MSG_ID messageNamed(std::string_view name) {
    static const auto index = [] {
        std::unordered_map<std::string_view, MSG_ID> out;
        for (const Row& row : kRows) out[row.name] = row.id;
        return out;
    }();
    auto found = index.find(name);
    return found == index.end() ? MSG_ID() : found->second;
}

MSG_ID partnerOf(MSG_ID id, std::string_view ending) {
    std::string_view name = messageName(id);
    // Cuts the name at its last underscore: "GS_Shop_Buy_Req" with "_Ack" becomes "GS_Shop_Buy",
    // then "GS_Shop_Buy_Ack". A name without an underscore is kept whole, since substr takes npos
    // as "to the end".
    return messageNamed(std::string(name.substr(0, name.rfind('_'))).append(ending));
}

}  // namespace kx
