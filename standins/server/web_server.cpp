#include "standins/server/web_server.h"

#include <curl/curl.h>
#include <httplib.h>

#include "engine/core/text.h"

namespace play::standin {

namespace {

constexpr const char* host = "127.0.0.1";
constexpr std::size_t maxFormBytes = 1 << 20;

std::string UrlDecode(std::string text) {
  std::ranges::replace(text, '+', ' ');
  int size = 0;
  const std::unique_ptr<char, void (*)(void*)> decoded(
      curl_easy_unescape(nullptr, text.data(), static_cast<int>(text.size()), &size), curl_free);
  return ToValidUtf8({decoded.get(), static_cast<std::size_t>(size)});
}

Form::Fields ReadForm(const std::string& body) {
  Form::Fields fields;
  for (const std::string& field : Split(body, '&'))
    if (const std::size_t sign = field.find('='); sign != field.npos)
      fields.emplace_back(UrlDecode(field.substr(0, sign)), UrlDecode(field.substr(sign + 1)));
  return fields;
}

void Write(const WebServer::Reply& reply, httplib::Response& response) {
  response.status = reply.status;
  // For plain "application/json", the library would compress the reply, which takes long. With a charset, it doesn't.
  response.set_content(reply.body, reply.picture ? "image/png" : "application/json; charset=utf-8");
}

}  // namespace

WebServer::WebServer(std::function<Reply(const Call& call)> answer) : server_(std::make_unique<httplib::Server>()) {
  server_->new_task_queue = [] { return new httplib::ThreadPool(1); };
  server_->set_keep_alive_max_count(1);          // or an idle connection would block the only thread
  server_->set_socket_options([](socket_t) {});  // with the usual SO_REUSEPORT, two games could get the same port
  server_->set_tcp_nodelay(true);
  server_->set_payload_max_length(maxFormBytes);

  server_->Get(".*", [answer](const httplib::Request& request, httplib::Response& response) {
    Write(answer({false, request.path, {}}), response);
  });
  // The form is read here, because the library's own reader refuses forms above 8 kB.
  server_->Post(
      ".*", [answer](const httplib::Request& request, httplib::Response& response, const httplib::ContentReader& read) {
        std::string body;
        const bool isComplete = read([&](const char* bytes, std::size_t count) {
          body.append(bytes, count);
          return true;
        });
        if (isComplete) Write(answer({true, request.path, ReadForm(body)}), response);
      });

  const int port = server_->bind_to_any_port(host);
  if (port < 0) throw std::runtime_error(std::string("no port of ") + host + " can be opened");
  address_ = std::string("http://") + host + ":" + ToString(port);
  listening_ = std::async(std::launch::async, [this] { server_->listen_after_bind(); });
}

WebServer::~WebServer() {
  // `stop` does nothing until the thread has begun to listen.
  while (!server_->is_running() && listening_.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready) {
  }
  server_->stop();
  listening_.wait();
}

}  // namespace play::standin
