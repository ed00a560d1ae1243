#include "engine/device/http.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/files.h"
#include "engine/device/system_info.h"
#include "tests/support/stage.h"

namespace play {
namespace {

/// A server on this machine. Its answer depends on the path, and it keeps the last request.
class Server {
 public:
  Server() : socket_(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    if (bind(socket_, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(socket_, 8) != 0)
      throw std::runtime_error("no port is free");
    getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
    port_ = ToString(static_cast<int>(ntohs(address.sin_port)));
    url = "http://127.0.0.1:" + port_;
    thread_ = std::thread([this] {
      for (int client; (client = accept(socket_, nullptr, nullptr)) >= 0;) Serve(client);
    });
  }
  ~Server() {
    shutdown(socket_, SHUT_RDWR);
    thread_.join();
    close(socket_);
  }
  std::string url;
  std::string received;  // the last request; read this only when that is done
  int claims = 0;

 private:
  /// Lets the client close the connection first, so that the result doesn't depend on which of the two is faster.
  void Serve(int client) {
    while (Receive(client)) {
      const std::string path = Split(received, ' ').at(1);
      if (path == "/claim") {  // the claim is carried out, but the connection breaks before the answer
        ++claims;
        break;
      }
      const std::string answer = AnswerTo(path);
      send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
      if (!answer.empty() && path != "/kept") shutdown(client, SHUT_WR);
    }
    close(client);
  }
  bool Receive(int client) {
    std::string request;
    char buffer[4096];
    while (!Complete(request)) {
      const ssize_t count = read(client, buffer, sizeof buffer);
      if (count <= 0) return false;
      request.append(buffer, static_cast<std::size_t>(count));
    }
    received = request;
    return true;
  }
  std::string AnswerTo(const std::string& path) const {
    const auto answer = [](const std::string& head, int length, const std::string& body) {
      return "HTTP/1.1 " + head + "\r\nConnection: close\r\nContent-Length: " + ToString(length) + "\r\n\r\n" + body;
    };
    // "/302" redirects to "/hello", and "/302/other" to "/hello" on another host.
    if (path.starts_with("/30")) {
      const std::string host = path.ends_with("/other") ? "http://localhost:" + port_ : "";
      return answer(path.substr(1, 3) + " Elsewhere\r\nLocation: " + host + "/hello", 0, "");
    }
    if (path == "/away") return answer("302 Found\r\nLocation: file:///etc/passwd", 0, "");
    if (path == "/missing") return answer("404 Not Found", 4, "gone");
    if (path == "/cut") return answer("200 OK", 100, "only this");
    if (path == "/silent") return {};
    if (path == "/kept") return "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nopen";
    return answer("200 OK", 6, "hello\xFF");
  }
  static bool Complete(const std::string& request) {
    const std::size_t end = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
    if (end == request.npos) return false;
    return length == request.npos || request.size() - end - 4 >= std::stoul(request.substr(length + 16));
  }

  int socket_;
  std::string port_;
  std::thread thread_;
};

class RealHttp : public testing::Test {
 protected:
  RealHttp() { http->scripted = false; }
  const HttpRequest& Wait(const HttpRequest& request) {
    for (int i = 0; i < 30000 && !request.done(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      stage.Frames();
    }
    return request;
  }
  Stage stage;
  Server server;
};

TEST_F(RealHttp, GetsAndPosts) {
  const HttpRequest get = http->Get(server.url + "/hello?a=1", {.cookie = "a=b; c=d"});
  EXPECT_FALSE(get.done());
  Wait(get);
  EXPECT_TRUE(get.succeeded()) << get.error();
  EXPECT_EQ(get.status(), 200);
  EXPECT_EQ(get.text(), "hello\uFFFD");
  EXPECT_EQ(get.bytes().size(), 6u);
  EXPECT_EQ(get.progress(), 1);
  EXPECT_TRUE(server.received.starts_with("GET /hello?a=1 HTTP/1.1\r\n"));
  EXPECT_NE(server.received.find("Cookie: a=b; c=d\r\n"), std::string::npos);

  Wait(http->Post(server.url + "/score", {{"z", "1 + 1"}, {"a", "Grüße&=\n"}, {"a", ""}}));
  EXPECT_TRUE(server.received.starts_with("POST /score HTTP/1.1\r\n"));
  EXPECT_TRUE(server.received.ends_with("\r\n\r\nz=1%20%2B%201&a=Gr%C3%BC%C3%9Fe%26%3D%0A&a=")) << server.received;
  EXPECT_EQ(Wait(http->Get(server.url + "/302")).text(), "hello\uFFFD");
  EXPECT_EQ(Wait(http->Get(server.url + "/302/other", {.cookie = "a=b"})).text(), "hello\uFFFD");
  EXPECT_EQ(server.received.find("Cookie"), std::string::npos) << "a cookie is for the host that was asked";
}

TEST_F(RealHttp, AFormFollowsRedirects) {
  for (const std::string path : {"/301", "/302", "/303", "/307", "/308", "/301/other"}) {
    const HttpRequest request = Wait(http->Post(server.url + path, {{"a", "1"}}));
    EXPECT_EQ(request.text(), "hello\uFFFD") << path << ": " << request.error();
    const bool isForm = path != "/303";
    EXPECT_TRUE(server.received.starts_with(isForm ? "POST /hello " : "GET /hello ")) << path;
    EXPECT_EQ(server.received.ends_with("\r\n\r\na=1"), isForm) << path;
  }
}

TEST_F(RealHttp, AFormIsSentOnceThoughItsConnectionBreaks) {
  EXPECT_EQ(Wait(http->Get(server.url + "/kept")).text(), "open");
  const HttpRequest claim = Wait(http->Post(server.url + "/claim", {{"id", "welcome"}}));
  EXPECT_FALSE(claim.succeeded());
  EXPECT_EQ(server.claims, 1) << "the server refuses the second, and the game takes that for the answer to the first";
}

TEST_F(RealHttp, SaysWhyItFailed) {
  const struct {
    std::string url;
    HttpOptions options;
    int status;
    std::string error;  // a part of the message; from curl's own messages, only words that all its versions use
  } cases[] = {
      {server.url + "/missing", {}, 404, "the server answered 404"},
      {server.url + "/cut", {}, 0, "91 bytes"},
      {server.url + "/hello", {.sizeLimit = 5}, 0, "the answer is too large"},
      {server.url + "/silent", {.timeLimit = 0.3}, 0, "timed out"},
      {server.url + "/away", {}, 0, "Protocol \"file\""},
      {server.url + "/hello", {.cookie = "a=b\r\nHost: other"}, 0, "the cookie has control characters"},
      {"http://127.0.0.1:1/", {}, 0, "Failed to connect"},
      {"ftp://127.0.0.1/", {}, 0, "only http:"},
      {"", {}, 0, "only http:"},
  };
  for (const auto& each : cases) {
    const HttpRequest request = Wait(http->Get(each.url, each.options));
    EXPECT_TRUE(request.done()) << each.url;
    EXPECT_FALSE(request.succeeded()) << each.url;
    EXPECT_EQ(request.status(), each.status) << each.url;
    EXPECT_NE(request.error().find(each.error), std::string::npos) << each.url << ": " << request.error();
  }
}

TEST(Http, ScriptedAnswersArriveAtTheirTime) {
  Stage stage;
  http->SetAnswer("https://a.org/", {.status = 500, .text = "any"});
  http->SetAnswer("https://a.org/time", {.text = "1234", .seconds = 2});
  http->SetAnswer("https://a.org/never", {.neverArrives = true});
  const HttpRequest time = http->Get("https://a.org/time?x=1"),
                    other = http->Post("https://a.org/b", {{"key", "value"}}), never = http->Get("https://a.org/never"),
                    late = http->Get("https://a.org/time", {.timeLimit = 1}),
                    unknown = http->Get("https://user:secret@b.org/?key=secret");
  EXPECT_FALSE(other.done());
  stage.Frames();
  EXPECT_EQ(other.status(), 500);
  EXPECT_FALSE(other.succeeded());
  EXPECT_EQ(other.text(), "any");
  EXPECT_TRUE(unknown.done());
  EXPECT_FALSE(unknown.succeeded());
  EXPECT_TRUE(stage.Logged("https://b.org/"));
  EXPECT_FALSE(stage.Logged("secret"));
  stage.Seconds(1);
  EXPECT_FALSE(time.done());
  EXPECT_TRUE(late.done());
  EXPECT_FALSE(late.succeeded());
  stage.Seconds(1);
  EXPECT_EQ(time.text(), "1234");
  stage.Seconds(100);
  EXPECT_FALSE(never.done());
  ASSERT_EQ(http->calls().size(), 5u);
  EXPECT_EQ(http->calls()[1].fields, FormFields({{"key", "value"}}));

  systemInfo->network = false;
  stage.Frames();
  EXPECT_TRUE(never.done()) << "without a network every request ends at once";
  EXPECT_FALSE(never.succeeded());
}

TEST(Http, ReadsFilesOfThePlayersFolderOnly) {
  Stage stage;
  systemInfo->network = false;
  files->Write("Images/picture 1%.png", "pixels");
  const HttpRequest good = http->Get("file:///Images/picture 1%.png"), missing = http->Get("file:///none"),
                    outside = http->Get("file:///../other"), absolute = http->Get("file:////etc/passwd");
  EXPECT_FALSE(good.done());
  stage.Frames();
  EXPECT_TRUE(good.succeeded()) << good.error();
  EXPECT_EQ(good.text(), "pixels");
  for (const HttpRequest& bad : {missing, outside, absolute}) {
    EXPECT_TRUE(bad.done());
    EXPECT_FALSE(bad.succeeded());
  }
}

TEST(SystemInfo, IsSetByName) {
  Stage stage;
  EXPECT_TRUE(systemInfo->Set("language", "zh-Hant"));
  EXPECT_TRUE(systemInfo->Set("memory", "3999"));
  EXPECT_TRUE(systemInfo->Set("density", "0"));
  EXPECT_FALSE(systemInfo->Set("memory", "much"));
  EXPECT_FALSE(systemInfo->Set("colour", "red"));
  EXPECT_EQ(systemInfo->language, "zh-Hant");
  EXPECT_EQ(systemInfo->memory, 3999);
  EXPECT_EQ(systemInfo->density, 0);
}

}  // namespace
}  // namespace play
