/*
 * Sends HTTP requests through one shared curl multi handle without blocking, or hands them to the
 * in-process net while one exists. A request becomes a heap-allocated transfer whose address
 * travels inside its curl handle; no smart pointer owns it until curl reports it finished. The
 * stage's arrivals drive curl, and the finished transfers are then unpacked, answered and freed
 * there. So no callback runs inside the call that made the request.
 */
#include "platform/net/http.h"

#include "platform/error.h"
#include "platform/net/inner_net.h"
#include "platform/stage.h"

#include <curl/curl.h>

#include <memory>

namespace kx {

namespace {

// 8 << 20 is 8,388,608 bytes; a body of exactly that size still passes.
constexpr std::size_t MAX_REPLY = 8 << 20;
constexpr long MAX_SECONDS = 30;

// Must not move once started, because curl holds pointers to `error` and to the whole object.
struct Transfer {
    CURL* handle = curl_easy_init();
    HttpReply reply;
    OnHttpReply onReply;
    char error[CURL_ERROR_SIZE] = "";

    ~Transfer() { curl_easy_cleanup(handle); }
};

// "%" stays, so an address that is encoded already is not encoded twice.
bool staysInRequestLine(unsigned char c) { return c > ' ' && c != '#' && c != 127; }

// Curl passes an element size of 1, so the second number is the byte count. Returning any other
// count fails the transfer, and `deliver` then replaces the partial body with the error text.
std::size_t receive(char* data, std::size_t, std::size_t size, void* transfer) {
    std::string& body = static_cast<Transfer*>(transfer)->reply.body;
    if (body.size() + size > MAX_REPLY) return 0;  // aborts the transfer
    body.append(data, size);
    return size;
}

// All running transfers. The main thread advances them between frames.
class Transfers {
public:
    static Transfers& get() {
        // Never deleted, because the handler given to the stage captures `this`.
        static auto* one = new Transfers;
        return *one;
    }

    void start(const std::string& address, const std::string* form, OnHttpReply onReply) {
        auto transfer = std::make_unique<Transfer>();
        transfer->onReply = std::move(onReply);
        CURL* handle = transfer->handle;
        curl_easy_setopt(handle, CURLOPT_URL, percentEncoded(address, staysInRequestLine).c_str());
        curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(handle, CURLOPT_PATH_AS_IS, 1L);
        curl_easy_setopt(handle, CURLOPT_TIMEOUT, MAX_SECONDS);
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, transfer->error);
        curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, receive);
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, transfer.get());
        curl_easy_setopt(handle, CURLOPT_PRIVATE, transfer.get());
        if (form) {
            // The size has to be set before the copy: curl then copies that many bytes, even past
            // a zero byte, and the form need not outlive this call.
            curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE, long(form->size()));
            curl_easy_setopt(handle, CURLOPT_COPYPOSTFIELDS, form->c_str());
        }
        curl_multi_add_handle(m_all, handle);
        transfer.release();  // `deliver` takes the ownership back
        advance();
    }

private:
    Transfers() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        m_all = curl_multi_init();
        stage().addArrivals([this] { deliver(); });
    }

    void advance() {
        int running = 0;
        curl_multi_perform(m_all, &running);
    }

    void deliver() {
        advance();
        int left = 0;
        while (CURLMsg* message = curl_multi_info_read(m_all, &left)) {
            char* pointer = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &pointer);
            std::unique_ptr<Transfer> transfer(reinterpret_cast<Transfer*>(pointer));
            if (CURLcode result = message->data.result; result != CURLE_OK) {
                // The status stays 0 here. An answer such as 404 is no curl failure and takes the
                // other branch with its body.
                transfer->reply.body = transfer->error[0] ? transfer->error : curl_easy_strerror(result);
            } else {
                long status = 0;
                curl_easy_getinfo(transfer->handle, CURLINFO_RESPONSE_CODE, &status);
                transfer->reply.status = int(status);
            }
            // Removal invalidates `message`, so its result is read before. The handle must also
            // leave the multi handle before the transfer's destructor cleans it up.
            curl_multi_remove_handle(m_all, transfer->handle);
            guarded([&] { transfer->onReply(transfer->reply); });
        }
    }

    CURLM* m_all = nullptr;
};

}  // namespace

// The unsigned type keeps the shift within the digit table: byte 0xC3 gives 12 and 3, hence "%C3".
std::string percentEncoded(std::string_view text, bool (*kept)(unsigned char)) {
    std::string out;
    for (unsigned char c : text) {
        if (kept(c)) {
            out += char(c);
            continue;
        }
        out += '%';
        out += "0123456789ABCDEF"[c >> 4];
        out += "0123456789ABCDEF"[c & 15];
    }
    return out;
}

void httpGet(const std::string& address, OnHttpReply onReply) {
    if (InnerNet* inner = InnerNet::get())
        return inner->ask(percentEncoded(address, staysInRequestLine), {}, std::move(onReply));
    Transfers::get().start(address, nullptr, std::move(onReply));
}

void httpPost(const std::string& address, const std::string& form, OnHttpReply onReply) {
    if (InnerNet* inner = InnerNet::get()) return inner->ask(address, form, std::move(onReply));
    Transfers::get().start(address, &form, std::move(onReply));
}

}  // namespace kx
