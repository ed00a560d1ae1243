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

/// The connection to the phone's SDK: advertisements, purchases, sign-in and remote settings. The game calls the SDK's
/// methods by name, and the SDK can answer later with text messages; docs/sdk.md lists both. On a desktop, a stand-in
/// takes the SDK's place.
///
/// The game calls the SDK on its main thread. Any thread may call `Send` while `after` is 0, `application->Suspend()`
/// and `application->Resume()`. Everything else is for the main thread only.
class Sdk : public RefTarget {
 public:
  Sdk();
  /// Methods with the same name can differ in the types of their arguments.
  using Value = std::variant<std::monostate, bool, int, std::int64_t, float, double, std::string>;

  virtual bool Open() = 0;  // called before any method; false: there is no SDK
  virtual bool IsOpen() const = 0;
  /// The answer has to have the type that docs/sdk.md names for the method. Otherwise, the game does what it would do
  /// without an SDK. Return `{}` for an unknown method, or one without an answer. An exception that the SDK throws
  /// reaches the caller.
  virtual Value Call(std::string_view method, std::span<const Value> arguments) = 0;
  /// The message's handler and payload. Raised at the beginning of a frame, never during a call.
  Event<std::string_view, std::string_view> message;
  /// For the SDK: sends the game a message, which arrives in the next frame or after this many seconds.
  void Send(std::string handler, std::string payload = {}, double after = 0);

  /// Returns the SDK's answer, or `defaultValue` while the SDK is closed:  sdk().Ask("hasFull", false, "custom")
  template <class T, class... Arguments>
  auto Ask(std::string_view method, const T& defaultValue, const Arguments&... arguments) {
    using Answer = std::conditional_t<std::is_convertible_v<T, std::string_view>, std::string, T>;
    if (!IsOpen()) return Answer(defaultValue);
    const std::vector<Value> values{ToValue(arguments)...};
    const Value answer = Call(method, values);
    if (const Answer* typed = std::get_if<Answer>(&answer)) return *typed;
    LogWrongType(method, answer, Answer(defaultValue));
    return Answer(defaultValue);
  }
  /// Calls a method that returns nothing, or answers later with a message. Does nothing while the SDK is closed.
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
  static void LogWrongType(std::string_view method, const Value& answer, const Value& needed);
  void Deliver();

  struct Message {
    std::string handler, payload;
    double due;  // real time
  };
  std::mutex mutex_;  // guards `pending_`
  std::vector<Message> pending_;
};

/// This device's SDK. Until SetSdk() is called, this is an SDK that can't be opened.
Sdk& sdk();
void SetSdk(std::unique_ptr<Sdk> sdk);

/// How logs and stories write values: 3, True, "two words".
std::string ToString(const Sdk::Value& value);

}  // namespace play
