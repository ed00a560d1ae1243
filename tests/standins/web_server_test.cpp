/*
 * Posts a form with curl to a local web server and checks the fields that the handler receives.
 */
#include "standins/server/web_server.h"

#include <curl/curl.h>
#include <gtest/gtest.h>

namespace play {
namespace {

TEST(WebServer, ReadsAFormAsOthersWriteIt) {
  std::string received;
  const standin::WebServer server([&received](const standin::WebServer::Call& call) {
    for (const auto& [name, value] : call.fields) received += "[" + name + "|" + value + "]";
    return standin::WebServer::Reply();
  });
  const std::unique_ptr<CURL, void (*)(CURL*)> client(curl_easy_init(), curl_easy_cleanup);
  curl_easy_setopt(client.get(), CURLOPT_URL, server.address().c_str());
  // The lone byte C3 becomes U+FFFD and the bare % stays. A name without "=" is dropped, while
  // "empty=" is kept.
  curl_easy_setopt(client.get(), CURLOPT_POSTFIELDS, "sum=1+%2b+1&a%3Db=%C3%BC&broken=%C3%&empty=&none");
  EXPECT_EQ(curl_easy_perform(client.get()), CURLE_OK);
  EXPECT_EQ(received, "[sum|1 + 1][a=b|ü][broken|\uFFFD%][empty|]");
}

}  // namespace
}  // namespace play
