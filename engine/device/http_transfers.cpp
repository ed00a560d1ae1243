/*
 * Runs curl on one thread, which alone drives the transfers once they have started. The game's
 * thread prepares a Transfer and puts it into `waiting_`; Work() moves it to `running_`, lets curl
 * proceed, and puts the result into `finished_`, where TakeFinished() picks it up. One mutex
 * guards both handover lists, and a wakeup of curl ends the thread's sleep when there is something
 * new.
 */
#include "engine/device/http_transfers.h"

#include <curl/curl.h>

#include <algorithm>

namespace play {

// Escapes names and values separately, so that "=" and "&" inside them can't be taken for
// separators: {"a", "1 2"} and {"b", "&"} give "a=1%202&b=%26".
std::string UrlEncode(const FormFields& fields) {
  const auto escape = [](const std::string& text) {
    const std::unique_ptr<char, void (*)(void*)> written(
        curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size())), curl_free);
    return std::string(written.get());
  };
  std::string form;
  for (const auto& [name, value] : fields) form += (form.empty() ? "" : "&") + escape(name) + "=" + escape(value);
  return form;
}

// One request with its curl handle. Curl holds pointers to this object and to its error buffer, so
// it must not move in memory; the lists therefore pass it around by unique_ptr.
class HttpTransfers::Transfer {
 public:
  Transfer(int id, const HttpCall& call, Progress progress)
      : id_(id), sizeLimit_(call.options.sizeLimit), progress_(std::move(progress)), curl_(curl_easy_init()) {
    Set(CURLOPT_URL, call.url.c_str());
    if (call.url.starts_with("http://127.0.0.1:")) Set(CURLOPT_PROXY, "");  // a proxy couldn't reach this machine
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    // Redirects are limited to the same schemes, so a server can't lead the request to, say, a
    // file: address.
    Set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_FOLLOWLOCATION, 1L);
    Set(CURLOPT_MAXREDIRS, 10L);
    // Keeps the fields of a form after a redirect with status 301 or 302, as after 307. Most servers redirect http: to
    // https: in this way.
    Set(CURLOPT_POSTREDIR, CURL_REDIR_POST_301 | CURL_REDIR_POST_302);
    Set(CURLOPT_ACCEPT_ENCODING, "");  // every compression that curl supports
    Set(CURLOPT_NOSIGNAL, 1L);         // needed outside the main thread
    // When a reused connection breaks, curl silently sends the form again. A server that had already paid out would
    // refuse the second one.
    Set(CURLOPT_FORBID_REUSE, 1L);
    // Curl takes milliseconds: 2.5 seconds become 2500, and 0 means no limit here too. The cap
    // gives 1e9, which fits into a long of 32 bits.
    Set(CURLOPT_TIMEOUT_MS, static_cast<long>(std::min(call.options.timeLimit, 1e6) * 1000));
    // Set as a header, the cookie isn't sent to another host after a redirect.
    if (!call.options.cookie.empty())
      Set(CURLOPT_HTTPHEADER, headers_ = curl_slist_append(nullptr, ("Cookie: " + call.options.cookie).c_str()));
    // Also turns the request into a POST. Curl copies the form, so the temporary string may go.
    if (call.post) Set(CURLOPT_COPYPOSTFIELDS, UrlEncode(call.fields).c_str());
    Set(CURLOPT_WRITEFUNCTION, &Transfer::Receive);
    Set(CURLOPT_WRITEDATA, this);
    Set(CURLOPT_XFERINFOFUNCTION, &Transfer::Report);
    Set(CURLOPT_XFERINFODATA, this);
    // Curl calls Report() only if progress isn't switched off, which is its default.
    Set(CURLOPT_NOPROGRESS, 0L);
    Set(CURLOPT_ERRORBUFFER, errorText_);
  }
  ~Transfer() {
    // The handle has to leave the multi handle before its cleanup. A transfer that was never
    // started has no `multi_`. The headers are freed last, because curl uses the list without
    // copying it.
    if (multi_) curl_multi_remove_handle(multi_, curl_);
    curl_easy_cleanup(curl_);
    curl_slist_free_all(headers_);
  }

  void AddTo(CURLM* multi) { curl_multi_add_handle(multi_ = multi, curl_); }
  bool Is(const CURL* curl) const { return curl_ == curl; }

  Finished Finish(CURLcode result) {
    long status = 0;
    curl_easy_getinfo(curl_, CURLINFO_RESPONSE_CODE, &status);
    // Curl reports a transfer that Receive() cancelled as a mere write error, so `tooLarge_` is
    // checked first. Next comes the detailed message, if curl wrote one, and then the general text
    // for the code.
    if (result != CURLE_OK)
      return {id_,
              {0,
               {},
               tooLarge_     ? "the answer is too large"
               : *errorText_ ? errorText_
                             : curl_easy_strerror(result)}};
    return {id_,
            {static_cast<int>(status), std::move(bytes_),
             status >= 400 ? "the server answered " + std::to_string(status) : ""}};
  }

 private:
  template <class T> void Set(CURLoption option, T value) { curl_easy_setopt(curl_, option, value); }

  static std::size_t Receive(const char* data, std::size_t, std::size_t count, void* self) {
    auto& transfer = *static_cast<Transfer*>(self);
    // Checked before the bytes are stored: with a limit of 1000 and 900 bytes received, a piece of
    // 200 cancels the transfer, while one of 100 still fits.
    transfer.tooLarge_ = transfer.sizeLimit_ > 0 && transfer.bytes_.size() + count > transfer.sizeLimit_;
    if (transfer.tooLarge_) return 0;  // cancels the transfer
    const auto* begin = reinterpret_cast<const std::byte*>(data);
    transfer.bytes_.insert(transfer.bytes_.end(), begin, begin + count);
    return count;
  }
  static int Report(void* self, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t) {
    // The total is 0 as long as the length is unknown; the progress then stays as it is, and
    // nothing is divided by zero.
    if (total > 0)
      *static_cast<Transfer*>(self)->progress_ =
          static_cast<float>(static_cast<double>(received) / static_cast<double>(total));
    return 0;
  }

  int id_;
  std::size_t sizeLimit_;
  Progress progress_;
  CURL* curl_;
  CURLM* multi_ = nullptr;
  curl_slist* headers_ = nullptr;
  Bytes bytes_;
  bool tooLarge_ = false;
  char errorText_[CURL_ERROR_SIZE] = "";
};

HttpTransfers::HttpTransfers() {
  curl_global_init(CURL_GLOBAL_DEFAULT);
  multi_ = curl_multi_init();
  thread_ = std::thread([this] { Work(); });
}

// The order matters: the thread has to end before `running_` may be touched here, and the
// transfers have to leave the multi handle before it is cleaned up.
HttpTransfers::~HttpTransfers() {
  ending_ = true;
  curl_multi_wakeup(multi_);
  thread_.join();
  running_.clear();
  curl_multi_cleanup(multi_);
}

void HttpTransfers::Begin(int id, const HttpCall& call, Progress progress) {
  {
    const std::lock_guard lock(mutex_);
    waiting_.push_back(std::make_unique<Transfer>(id, call, std::move(progress)));
  }
  // If the thread isn't sleeping just now, curl remembers the wakeup and ends the next poll at
  // once, so the new transfer isn't left waiting.
  curl_multi_wakeup(multi_);
}

std::vector<HttpTransfers::Finished> HttpTransfers::TakeFinished() {
  const std::lock_guard lock(mutex_);
  return std::exchange(finished_, {});
}

// Leaves the reply in the list. The id has to belong to a request that was begun and not yet
// taken, or this waits forever.
void HttpTransfers::WaitFor(int id) {
  std::unique_lock lock(mutex_);
  oneFinished_.wait(lock, [&] { return std::ranges::count(finished_, id, &Finished::id) > 0; });
}

void HttpTransfers::Work() {
  while (!ending_) {
    {
      // Held only while the lists change hands. Curl works without the lock, so the game's thread
      // doesn't wait for the network.
      const std::lock_guard lock(mutex_);
      for (std::unique_ptr<Transfer>& transfer : waiting_) {
        transfer->AddTo(multi_);
        running_.push_back(std::move(transfer));
      }
      waiting_.clear();
    }
    int unused = 0;
    curl_multi_perform(multi_, &unused);
    while (const CURLMsg* message = curl_multi_info_read(multi_, &unused)) {
      const auto done =
          std::ranges::find_if(running_, [&](const auto& transfer) { return transfer->Is(message->easy_handle); });
      // The result is read before the erase, which destroys the Transfer and removes its handle
      // from curl; the message isn't valid after that.
      Finished finished = (*done)->Finish(message->data.result);
      running_.erase(done);
      const std::lock_guard lock(mutex_);
      finished_.push_back(std::move(finished));
      oneFinished_.notify_all();
    }
    curl_multi_poll(multi_, nullptr, 0, 60'000, nullptr);  // Begin() and the destructor end this wait early
  }
}

}  // namespace play
