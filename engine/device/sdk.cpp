#include "engine/device/sdk.h"

#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/global.h"
#include "engine/core/text.h"

namespace play {

namespace {

struct NoSdk : Sdk {
  bool Open() override { return false; }
  bool IsOpen() const override { return false; }
  Value Call(std::string_view, std::span<const Value>) override { return {}; }
};

struct Port {
  std::unique_ptr<Sdk> sdk = std::make_unique<NoSdk>();
};
Global<Port> port;

}  // namespace

Sdk& sdk() { return *port->sdk; }
void SetSdk(std::unique_ptr<Sdk> sdk) { port->sdk = std::move(sdk); }

Sdk::Sdk() { frame->begin.Add(this, &Sdk::Deliver); }

void Sdk::Send(std::string handler, std::string payload, double after) {
  coming_.push_back({std::move(handler), std::move(payload), clock.realTime + after});
}

void Sdk::Deliver() {
  std::vector<Message> due;
  std::erase_if(coming_, [&](Message& each) {
    if (each.due > clock.realTime) return false;
    due.push_back(std::move(each));
    return true;
  });
  for (const Message& each : due) message(each.handler, each.payload);
}

std::string Text(const Sdk::Value& value) {
  return std::visit(
      [](const auto& each) -> std::string {
        using T = std::decay_t<decltype(each)>;
        if constexpr (std::is_same_v<T, std::monostate>) return "nothing";
        else if constexpr (std::is_same_v<T, std::string>)
          return each.empty() || each.find(' ') != each.npos ? '"' + each + '"' : each;
        else return Text(each);
      },
      value);
}

}  // namespace play
