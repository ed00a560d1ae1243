/*
 * Turns each request into a shared state that is completed at the beginning of a later frame.
 * Begin() chooses the source of the reply: a file, an error, the router, a scripted answer or the
 * real network. Even a reply that is known at once waits in `unfinished_` until Deliver() runs, so
 * callers see the same order of events whatever the source. Deliver() collects finished transfers,
 * applies delays and replacements, and marks the states as done, which the HttpRequest objects
 * then see.
 */
#include "engine/device/http.h"

#include <algorithm>
#include <limits>
#include <ranges>

#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/files.h"
#include "engine/device/http_transfers.h"
#include "engine/device/system_info.h"

namespace play {

namespace {

// A request with this due time stays unfinished, because the clock doesn't reach infinity; only a
// lost network ends it.
constexpr double never = std::numeric_limits<double>::infinity();
constexpr double maxSynchronousWait = 30;  // seconds that `synchronous` waits for a request without a time limit
constexpr const char* noNetwork = "there is no network";

std::string Scheme(const std::string& url) { return ToLower(url.substr(0, url.find(':'))); }

/// Removes the query, and anything before "@" in the host: they may contain secrets.
std::string ForLog(const std::string& url) {
  std::string shown = url.substr(0, url.find_first_of("?#"));
  const std::size_t host = shown.find("//"), user = shown.rfind('@');
  if (host != shown.npos && user != shown.npos && user > host) shown.erase(host + 2, user - host - 1);
  return shown;
}

/// Reads from the player's folder: "file:///Images/texture2D.3" is its file "Images/texture2D.3".
HttpReply ReplyFromFile(std::string_view url) {
  url.remove_prefix(std::string_view("file:").size());
  if (url.starts_with("///")) url.remove_prefix(3);
  try {
    std::optional<Bytes> bytes = files->ReadBytes(url);
    // A file that was read counts as status 200, so callers can treat it like a server's reply.
    if (bytes) return {200, std::move(*bytes), {}};
    return {0, {}, "there is no such file"};
  } catch (const std::exception& error) {
    return {0, {}, error.what()};
  }
}

bool NetworkIsOff() { return systemInfo->network == false; }

// Builds the reply that the same answer would give if it came from a server: from status 400 on,
// there is an error, but the body is kept.
HttpReply ReplyOf(const Http::Answer& answer) {
  if (answer.status == 0) return {0, {}, "the connection failed"};
  const auto* begin = reinterpret_cast<const std::byte*>(answer.text.data());
  return {answer.status, Bytes(begin, begin + answer.text.size()),
          answer.status >= 400 ? "the server answered " + std::to_string(answer.status) : ""};
}

}  // namespace

// Shared by the caller's HttpRequest copies and, until the reply is delivered, by `unfinished_`.
// So a request goes on when the caller drops it, and its reply outlives the list entry.
struct HttpRequest::State {
  HttpCall call;
  int transferId = 0;  // 0: the reply is already known, and will be delivered at `dueTime`
  double dueTime = 0;  // real time
  HttpReply reply;
  std::optional<HttpReply> replacement;  // delivered instead of `reply`
  bool done = false;
  HttpTransfers::Progress progress = std::make_shared<std::atomic<float>>(0.0f);
  std::optional<std::string> text;  // decoded on first use

  /// Delays the reply by this many seconds. If that is longer than the time limit, the request fails at the limit
  /// instead.
  void Delay(double seconds) {
    // With a limit of 10, a delay of 15 makes the request fail after 10 seconds. With no limit and
    // an answer that never arrives, both values are infinite: the due time becomes infinite, and
    // there is no failure.
    const double limit = call.options.timeLimit > 0 ? call.options.timeLimit : never;
    dueTime += std::min(seconds, limit);
    if (seconds > limit) replacement = {0, {}, "it took too long"};
  }
  void AnswerWith(const Http::Answer& answer) {
    const std::size_t limit = call.options.sizeLimit;
    replacement =
        limit > 0 && answer.text.size() > limit ? HttpReply{0, {}, "the answer is too large"} : ReplyOf(answer);
    // Comes after `replacement` is set, because Delay() may overwrite it with the timeout.
    Delay(answer.neverArrives ? never : answer.seconds);
  }
};

bool HttpRequest::done() const { return state_ && state_->done; }
bool HttpRequest::succeeded() const { return done() && state_->reply.error.empty(); }
int HttpRequest::status() const { return done() ? state_->reply.status : 0; }
float HttpRequest::progress() const { return done() ? 1 : state_ ? state_->progress->load() : 0; }

const Bytes& HttpRequest::bytes() const {
  static const Bytes none;
  return done() ? state_->reply.bytes : none;
}
const std::string& HttpRequest::error() const {
  static const std::string none;
  return done() ? state_->reply.error : none;
}
const std::string& HttpRequest::text() const {
  static const std::string none;
  if (!done()) return none;
  // The bytes don't change once the request is done, so the decoded text can be kept, and the
  // returned reference stays valid as long as the state lives.
  if (!state_->text) state_->text = ToValidUtf8({reinterpret_cast<const char*>(bytes().data()), bytes().size()});
  return *state_->text;
}

Http::Http() { frame->begin.Add(this, &Http::Deliver); }
// Defined here because HttpTransfers is an incomplete type in the header, where `transfers_`
// couldn't be destroyed.
Http::~Http() = default;

HttpRequest Http::Get(std::string url, HttpOptions options) {
  return Begin({std::move(url), false, {}, std::move(options)});
}
HttpRequest Http::Post(std::string url, FormFields fields, HttpOptions options) {
  return Begin({std::move(url), true, std::move(fields), std::move(options)});
}

HttpRequest Http::Begin(HttpCall call) {
  HttpRequest request;
  request.state_ = std::make_shared<HttpRequest::State>();
  unfinished_.push_back(request.state_);
  HttpRequest::State& state = *request.state_;
  state.call = std::move(call);
  state.dueTime = clock.realTime;
  const std::string scheme = Scheme(state.call.url);
  // The cookie becomes a header line, and a line break in it would start another header. Bytes
  // above 127 are allowed; the test for negative values lets them pass where char is signed.
  const bool cookieIsOneLine =
      std::ranges::none_of(state.call.options.cookie, [](char character) { return character >= 0 && character < ' '; });
  if (scheme == "file") {
    state.reply = ReplyFromFile(state.call.url);
  } else if (scheme != "http" && scheme != "https") {
    state.reply.error = "only http:, https: and file: addresses can be asked";
  } else if (!cookieIsOneLine) {
    state.reply.error = "the cookie has control characters";
  } else if (router_ && (state.call.url + "/").starts_with(redirectedOrigin_ + "/")) {
    BeginRedirected(state);
  } else if (scripted) {
    BeginScripted(state);
  } else {
    Send(state, state.call.url);
  }
  return request;
}

// Only the copy of the call gets the real address. The state keeps the one that the caller used,
// for the log.
void Http::Send(HttpRequest::State& request, std::string url) {
  HttpCall call = request.call;
  call.url = std::move(url);
  // The game stands still during a synchronous wait, so a server that doesn't answer must not make
  // it endless.
  if (synchronous && call.options.timeLimit <= 0) call.options.timeLimit = maxSynchronousWait;
  if (!transfers_) transfers_ = std::make_unique<HttpTransfers>();
  // Counted before use, so the first id is 1: 0 means that there is no transfer.
  request.transferId = ++lastTransferId_;
  transfers_->Begin(request.transferId, call, request.progress);
  // The reply stays with the transfers until Deliver() takes it in the next frame.
  if (synchronous) transfers_->WaitFor(request.transferId);
}

void Http::Deliver() {
  if (transfers_) {
    for (HttpTransfers::Finished& finished : transfers_->TakeFinished()) {
      const auto request =
          std::ranges::find(unfinished_, finished.id, [](const auto& state) { return state->transferId; });
      if (request == unfinished_.end()) continue;  // the request has already failed: the network was switched off
      (*request)->reply = std::move(finished.reply);
      (*request)->transferId = 0;
    }
  }
  for (const auto& state : unfinished_) {
    // Being offline comes first: it fails running transfers, delayed replies and scripted answers
    // alike. Otherwise, a request has to have both its transfer finished and its due time reached,
    // and then a replacement wins over the real reply.
    if (NetworkIsOff() && Scheme(state->call.url) != "file") state->reply = {0, {}, noNetwork};
    else if (state->transferId != 0 || state->dueTime > clock.realTime) continue;
    else if (state->replacement) state->reply = std::move(*state->replacement);
    state->done = true;
    if (!state->reply.error.empty())
      LogWarning("No good answer from " + ForLog(state->call.url) + ": " + state->reply.error);
  }
  std::erase_if(unfinished_, [](const auto& state) { return state->done; });
}

// ---- redirected requests and scripted answers

void Http::Redirect(std::string origin, Router router) {
  redirectedOrigin_ = std::move(origin);
  router_ = std::move(router);
}

void Http::BeginRedirected(HttpRequest::State& request) {
  if (NetworkIsOff()) {
    request.reply.error = noNetwork;
    return;
  }
  const Route route = router_(request.call);
  // A route may have both an address and an answer. Then the server still gets the request, but
  // the caller sees only the answer, once the real transfer has ended.
  if (!route.url.empty()) Send(request, route.url);
  if (route.answer) request.AnswerWith(*route.answer);
  else request.Delay(route.delay);
}

void Http::SetAnswer(std::string url, Answer answer) {
  scripted = true;
  answers_.emplace_back(std::move(url), std::move(answer));
}

void Http::BeginScripted(HttpRequest::State& request) {
  calls_.push_back(request.call);
  // Searches from the newest answer to the oldest. A general prefix set after a longer one
  // therefore hides it.
  const auto found = std::ranges::find_if(
      answers_ | std::views::reverse, [&](const auto& answer) { return request.call.url.starts_with(answer.first); });
  if (found == answers_.rend()) request.reply.error = "no answer was set for this address";
  else request.AnswerWith(found->second);
}

}  // namespace play
