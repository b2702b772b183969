#pragma once
#include <functional>
#include <memory>
#include <string>

namespace kx {

// A copy of this process, made by `fork`. It goes on by itself, reports what it has seen, and ends; the original has
// not changed meanwhile. Copies can make copies in turn.
class Copy {
public:
    // Returns the copy in the original. In the copy it returns null, and everything goes on until `end`.
    static std::unique_ptr<Copy> split();
    [[noreturn]] static void end(const std::string& report);

    // A copy that does only this work.
    static std::unique_ptr<Copy> of(const std::function<std::string()>& work);

    ~Copy() { report(); }
    Copy(const Copy&) = delete;

    int pipe() const { return m_pipe; }  // readable when the copy has written something or has ended
    bool read();                         // takes what it has written so far; false once it has ended
    // Waits for the end. A copy that has crashed or computed for too long has no report, and `fault` says so.
    std::string report();
    const std::string& fault() const { return m_fault; }

private:
    Copy(int process, int pipe) : m_process(process), m_pipe(pipe) {}

    int m_process, m_pipe;
    std::string m_report, m_fault;
};

}  // namespace kx
