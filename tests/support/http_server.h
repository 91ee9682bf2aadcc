#pragma once
#include <arpa/inet.h>
#include <atomic>
#include <gtest/gtest.h>
#include <map>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

// Answers one request a connection: a file that it has, else what came in; for "/held" only after release().
class Server {
public:
    Server() {
        m_socket = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(m_socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(m_socket, 10);
        getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
        m_accepting = std::thread([this] {
            for (int client; (client = accept(m_socket, nullptr, nullptr)) >= 0;)
                m_clients.emplace_back([this, client] { answer(client); });
        });
    }
    ~Server() {
        release();
        shutdown(m_socket, SHUT_RDWR);
        m_accepting.join();
        for (std::thread& client : m_clients)
            client.join();
        close(m_socket);
    }
    std::string at(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }
    void release() { m_held.clear(), m_held.notify_all(); }
    int port = 0;
    std::map<std::string, std::string> files; // by their paths; to be filled before the first request

private:
    void answer(int client) {
        std::string request;
        char buffer[4096];
        const auto whole = [&] {
            const size_t head = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
            return head != std::string::npos &&
                   (length == std::string::npos ||
                    request.size() >= head + 4 + std::stoul(request.substr(length + 16, 9)));
        };
        for (ssize_t got; !whole() && (got = read(client, buffer, sizeof buffer)) > 0;)
            request.append(buffer, size_t(got));
        if (!whole()) { // nobody waits for the answer any more
            close(client);
            return;
        }
        const auto file = files.find(request.substr(request.find('/'), request.find(" HTTP") - request.find('/')));
        const char what = file == files.end() ? request[request.find('/') + 1] : ' ';
        if (what == 'h')
            m_held.wait(true);
        const std::string body = file != files.end() ? file->second : what == 'c' ? "half" : request;
        const std::string reply = std::string(what == 'm' ? "HTTP/1.1 404 Missing" : "HTTP/1.1 200 Fine") +
                                  "\r\nContent-Length: " + std::to_string(what == 'c' ? 999 : body.size()) +
                                  "\r\nConnection: close\r\n\r\n" + body;
        EXPECT_EQ(write(client, reply.data(), reply.size()), ssize_t(reply.size()));
        close(client);
    }
    std::atomic_flag m_held = true;
    int m_socket;
    std::thread m_accepting;
    std::vector<std::thread> m_clients;
};
