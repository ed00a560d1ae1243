/*
 * Runs delayed calls as coroutines on the one persistent CoroutineC component, so stopCoroutine
 * needs only the handle and not the object that asked for the delay.
 */
#include "engine/core/delay.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/the_one.h"

namespace play {

DEFINE(CoroutineC)

CoroutineC& CoroutineC::Instance() { return PersistentInstance<CoroutineC>(); }

RoutineHandle CoroutineC::StartCoroutineC(Routine routine) { return Instance().Start(std::move(routine)); }
void CoroutineC::StopCoroutineC(const RoutineHandle& routine) { Instance().Stop(routine); }

RoutineHandle DelayInvoke::delayDo(std::function<void()> action, float delayTime, bool ignoreTimeScale) {
  return CoroutineC::StartCoroutineC(ignoreTimeScale ? startIgnoreTimeScale(std::move(action), delayTime)
                                                     : start(std::move(action), delayTime));
}
void DelayInvoke::stopCoroutine(const RoutineHandle& delayed) { CoroutineC::StopCoroutineC(delayed); }

Routine DelayInvoke::start(std::function<void()> action, float delayTime) {
  co_await Seconds(delayTime);
  // Calling an empty std::function would throw std::bad_function_call.
  if (action) action();
}

Routine DelayInvoke::startIgnoreTimeScale(std::function<void()> action, float delayTime) {
  // Advance adds to realTime whatever timeScale is. Started at 10 with a delay of 2.5, action runs
  // once realTime reaches 12.5.
  const double end = clock.realTime + delayTime;
  co_await Until([end] { return clock.realTime >= end; });
  if (action) action();
}

}  // namespace play
