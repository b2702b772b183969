#include "localserver/server.h"

#include "platform/log.h"
#include "platform/stage.h"

#include <random>

namespace kx {

namespace {

// Answers are delayed by the stage's clock, so that tests need not wait.
std::multimap<double, std::function<void()>>& delayed() {
    static auto* all = [] {
        auto* list = new std::multimap<double, std::function<void()>>;
        stage().addArrivals([list] {
            while (!list->empty() && list->begin()->first <= stage().now()) list->extract(list->begin()).mapped()();
        });
        return list;
    }();
    return *all;
}

std::string spoilt(std::string answer, std::string_view nonsense) {
    if (nonsense == "text") return "<html>502 Bad Gateway</html>";
    if (nonsense == "half") return answer.substr(0, answer.size() / 2);
    if (nonsense == "huge") return str("{\"cmd\":\"", std::string(10'000'000, 'x'), "\"}");
    std::size_t sign = answer.rfind(",\"sign\":\"");
    if (sign == answer.npos) return answer;
    if (nonsense == "unsigned") return answer.substr(0, sign) + '}';
    if (nonsense == "forged") return answer.substr(0, sign) + ",\"sign\":\"0123456789abcdef0123456789abcdef\"}";
    return answer;
}

}  // namespace

void Server::start(int port) {
    m_listener.emplace(port);
    m_port = m_listener->port();
    m_running = std::make_shared<int>();
    m_listener->onPeer = [this](std::shared_ptr<Peer> peer) { onPeer(std::move(peer)); };
    m_listener->onRequest = [this](const WebRequest& request, WebReply reply) {
        if (request.path != "/trouble" || !std::getenv("KX_TROUBLE")) return onRequest(request, std::move(reply));
        Trouble asked;
        auto fields = formFields(request.query);
        if (auto doc = JsonDoc::parse(toJson(fields))) readJson(doc->root(), asked);
        trouble = asked;
        reply(toJson(trouble) + '\n');
    };
}

void Server::stop() {
    m_listener.reset();
    m_running.reset();
    m_unanswered.clear();
}

std::string Server::address(std::string_view scheme) const { return str(scheme, "://127.0.0.1:", m_port); }

void Server::deliver(std::string answer, std::function<void(std::string)> send, std::function<void()> close) {
    if (trouble.silent) return m_unanswered.push_back(std::move(send));
    if (trouble.closing) {
        if (close) close();
        return;
    }
    if (trouble.nonsense == "twice") send(answer);
    answer = spoilt(std::move(answer), trouble.nonsense);
    if (trouble.delay <= 0) return send(std::move(answer));
    delayed().emplace(stage().now() + trouble.delay,
                      [running = std::weak_ptr(m_running), send = std::move(send), answer = std::move(answer)] {
                          if (!running.expired()) send(answer);
                      });
}

FormFields formFields(std::string_view form) {
    auto decoded = [](std::string_view text) {
        std::string out;
        for (std::size_t i = 0; i < text.size(); ++i) {
            auto digit = [&](std::size_t at) {
                return std::string_view("0123456789ABCDEF")
                    .find(char(std::toupper(static_cast<unsigned char>(text[at]))));
            };
            if (text[i] == '%' && i + 2 < text.size() && digit(i + 1) < 16 && digit(i + 2) < 16) {
                out += char(digit(i + 1) * 16 + digit(i + 2));
                i += 2;
            } else {
                out += text[i];
            }
        }
        return out;
    };
    FormFields fields;
    while (!form.empty()) {
        std::string_view pair = form.substr(0, form.find('&'));
        form.remove_prefix(std::min(pair.size() + 1, form.size()));
        std::size_t equals = std::min(pair.find('='), pair.size());
        fields[std::string(pair.substr(0, equals))] = decoded(pair.substr(std::min(equals + 1, pair.size())));
    }
    return fields;
}

std::string randomToken() {
    std::random_device source;
    std::string out;
    for (int i = 0; i < 32; ++i) out += "0123456789abcdef"[source() & 15];
    return out;
}

}  // namespace kx
