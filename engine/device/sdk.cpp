/*
 * Keeps the one installed SDK and carries its messages to the game. `Send` queues a message under
 * a mutex, together with the real time at which it is due. `Deliver`, which the constructor hooks
 * to the beginning of the frame, takes out what is due and raises `message` for it. Until SetSdk()
 * installs another object, sdk() returns one that never opens, so `Ask` gives its default value
 * and `Tell` does nothing.
 */
#include "engine/device/sdk.h"

#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/text.h"

namespace play {

namespace {

struct NoSdk : Sdk {
  bool Open() override { return false; }
  bool IsOpen() const override { return false; }
  Value Call(std::string_view, std::span<const Value>) override { return {}; }
};

struct InstalledSdk {
  std::unique_ptr<Sdk> sdk = std::make_unique<NoSdk>();
};
Global<InstalledSdk> installed;

}  // namespace

Sdk& sdk() { return *installed->sdk; }
void SetSdk(std::unique_ptr<Sdk> sdk) { installed->sdk = std::move(sdk); }

Sdk::Sdk() { frame->begin.Add(this, &Sdk::Deliver); }

void Sdk::Send(std::string handler, std::string payload, double after) {
  const double due = after > 0 ? clock.realTime + after : 0;  // only the main thread may read the clock
  const std::lock_guard lock(mutex_);
  pending_.push_back({std::move(handler), std::move(payload), due});
}

void Sdk::LogWrongType(std::string_view method, const Value& answer, const Value& needed) {
  // In the order of the alternatives of `Value`, because index() picks the word. A new alternative
  // needs its word at the same place.
  static constexpr const char* kinds[] = {"nothing", "a bool", "an int", "an int64_t", "a float", "a double", "a text"};
  if (answer.index() == 0) return;  // the method is unknown, or has no answer
  LogError(Format("The SDK has answered {0} with {1}: the game needs {2}", method, kinds[answer.index()],
                  kinds[needed.index()]));
}

void Sdk::Deliver() {
  // Due messages are moved out under the lock but raised after it is released. A handler may
  // therefore call `Send`, which locks the same mutex; its message waits for the next `Deliver`.
  std::vector<Message> due;
  {
    const std::lock_guard lock(mutex_);
    std::erase_if(pending_, [&](Message& each) {
      if (each.due > clock.realTime) return false;
      due.push_back(std::move(each));
      return true;
    });
  }
  for (const Message& each : due) message(each.handler, each.payload);
}

std::string ToString(const Sdk::Value& value) {
  return std::visit(
      [](const auto& each) -> std::string {
        using T = std::decay_t<decltype(each)>;
        if constexpr (std::is_same_v<T, std::monostate>) return "nothing";
        else if constexpr (std::is_same_v<T, std::string>)
          return each.empty() || each.find(' ') != each.npos ? '"' + each + '"' : each;
        else return ToString(each);
      },
      value);
}

}  // namespace play
