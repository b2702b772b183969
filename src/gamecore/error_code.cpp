/*
 * Keeps the messages in a config table keyed by the numeric code, so a code without a row comes
 * out as its digits.
 */
#include "gamecore/error_code.h"

#include "gamecore/tables/table.h"

namespace kx {

namespace {

struct ErrorText {
    int code = 0;
    std::string text;
};
RECORD(ErrorText, code, text)

Table<ErrorText> EErrorCodeMap{{.file = "config/errorCodeCsv", .key = by(&ErrorText::code)}};

}  // namespace

std::string errorText(EErrorCode code) {
    const ErrorText* row = EErrorCodeMap.getRecord(code);
    return row ? row->text : str(int(code));
}

}  // namespace kx
