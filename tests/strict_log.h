#pragma once
#include "gamecore/error_code.h"
#include "platform/log.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace kx {

// Fails the test on every warning or error in the log: a misspelt control name or a missing picture only logs.
class StrictLog {
public:
    StrictLog() {
        setLogListener([this](LogLevel level, std::string_view line) {
            auto inLine = [line](const std::string& text) { return line.find(text) != line.npos; };
            if (level != LogLevel::Info && std::ranges::none_of(m_allowed, inLine)) ADD_FAILURE() << "logged: " << line;
        });
    }
    ~StrictLog() { setLogListener({}); }

    // For a test that provokes a fault: lines with this text are expected.
    void allow(std::string text) { m_allowed.push_back(std::move(text)); }
    void allow(EErrorCode refusal) { allow(str("error ", static_cast<int>(refusal), ':')); }
    void allowConnectionErrors() {
        for (const char* text : {"websocket error:", "http: ", "dropped "}) allow(text);
    }

private:
    std::vector<std::string> m_allowed;
};

}  // namespace kx
