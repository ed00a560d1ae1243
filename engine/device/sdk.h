#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/core/event.h"

namespace play {

/// The port to the maker's SDK: advertisements, purchases, sign-in, remote settings. It is reached by calls of named
/// methods and answers later with text messages; docs/sdk.md lists both. On the desktop a stand-in takes the same
/// calls.
///
/// The game calls from its main thread. `Send` may come from any thread while `after` is 0, and so may
/// `application->Leave()` and `Return()`; all else is for the main thread only.
class Sdk : public Listener {
 public:
  Sdk();
  /// Methods are told apart by the types of their arguments.
  using Value = std::variant<std::monostate, bool, int, std::int64_t, float, double, std::string>;

  virtual bool Open() = 0;  // before any method is called; false: there is none
  virtual bool IsOpen() const = 0;
  /// The answer has to be of the method's own kind, or the game goes on as without an SDK. So it does at `{}`, which is
  /// right for a method that is unknown or answers nothing. An error that the SDK throws reaches the caller.
  virtual Value Call(std::string_view method, std::span<const Value> arguments) = 0;
  /// Handler and payload; raised at the begin of a frame, never inside a call.
  Event<std::string_view, std::string_view> message;
  /// Lets such a message arrive in the next frame, or so many seconds later. From any thread, but not with `after`.
  void Send(std::string handler, std::string payload = {}, double after = 0);

  /// What the SDK answers, and `whenAbsent` while it is closed:  sdk().Ask("hasFull", false, "custom")
  template <class T, class... Arguments>
  auto Ask(std::string_view method, const T& whenAbsent, const Arguments&... arguments) {
    using Answer = std::conditional_t<std::is_convertible_v<T, std::string_view>, std::string, T>;
    if (!IsOpen()) return Answer(whenAbsent);
    const std::vector<Value> values{ToValue(arguments)...};
    const Value answer = Call(method, values);
    if (const Answer* typed = std::get_if<Answer>(&answer)) return *typed;
    ReportKind(method, answer, Answer(whenAbsent));
    return Answer(whenAbsent);
  }
  /// A call that answers nothing, or later with a message; skipped while the SDK is closed.
  template <class... Arguments> void Tell(std::string_view method, const Arguments&... arguments) {
    if (!IsOpen()) return;
    const std::vector<Value> values{ToValue(arguments)...};
    Call(method, values);
  }

 private:
  template <class T> static Value ToValue(const T& argument) {
    if constexpr (std::is_convertible_v<T, std::string_view>) return std::string(argument);
    else return argument;
  }
  static void ReportKind(std::string_view method, const Value& answer, const Value& needed);
  void Deliver();

  struct Message {
    std::string handler, payload;
    double due;  // real time
  };
  std::mutex mutex_;  // for the next one
  std::vector<Message> coming_;
};

/// This device's SDK; one that can't be opened until another is set.
Sdk& sdk();
void SetSdk(std::unique_ptr<Sdk> sdk);

/// 3, True, "two words": how logs and stories write values.
std::string Text(const Sdk::Value& value);

}  // namespace play
