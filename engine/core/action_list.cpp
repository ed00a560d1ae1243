/*
 * Runs the actions that content has named, and unpacks their arguments. The functions from
 * NumberOf to ClipOf take one type out of an Argument and throw std::invalid_argument for any
 * other. An ActionList logs what its calls throw, whereas CallAction lets it through to its
 * caller.
 */
#include "engine/core/action_list.h"

#include <stdexcept>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/object.h"

namespace play {

namespace {

[[noreturn]] void ThrowWrongArgument(const char* needed) {
  throw std::invalid_argument(std::string("the action takes ") + needed);
}

}  // namespace

double NumberOf(const Argument& argument) {
  if (const double* number = std::get_if<double>(&argument)) return *number;
  ThrowWrongArgument("a number");
}
// An Argument has no alternative for integers, so they arrive as a double too.
int IntOf(const Argument& argument) { return Truncate(NumberOf(argument)); }
bool BoolOf(const Argument& argument) {
  if (const bool* value = std::get_if<bool>(&argument)) return *value;
  ThrowWrongArgument("true or false");
}
std::string TextOf(const Argument& argument) {
  if (const std::string* text = std::get_if<std::string>(&argument)) return *text;
  ThrowWrongArgument("a text");
}
Object* ObjectOf(const Argument& argument) {
  if (const Ref<Object>* object = std::get_if<Ref<Object>>(&argument)) return object->get();
  ThrowWrongArgument("an object");
}
ClipState* ClipOf(const Argument& argument) {
  if (ClipState* const* clip = std::get_if<ClipState*>(&argument)) return *clip;
  ThrowWrongArgument("the clip that calls it");
}

// Each call has its own try block, so one that fails doesn't keep the later ones from running.
void ActionList::operator()(const Argument& defaultArgument) const {
  const std::vector<Call> called = calls;  // a call may change this list
  for (const Call& call : called) {
    // std::monostate means that the content gives no argument. One that is written there takes
    // precedence over the default.
    const Argument& argument = std::holds_alternative<std::monostate>(call.argument) ? defaultArgument : call.argument;
    const Ref<Component> component = call.component;
    try {
      // Show and Hide have no Action, only an object and a bool. That bool comes from the call
      // itself, never from the default argument.
      if (call.action && component) call.action->call(*component, argument);
      else if (Object* object = call.object.get()) object->SetActive(std::get<bool>(call.argument));
    } catch (...) {
      LogCurrentException(component.get(), call.action ? call.action->name : "call");
    }
  }
}

void ActionList::Rebind() {
  for (Call& call : calls) {
    play::Rebind(call.component);
    play::Rebind(call.object);
    // An argument can refer to an object as well, and would otherwise still point to the one that
    // was copied from.
    if (Ref<Object>* object = std::get_if<Ref<Object>>(&call.argument)) play::Rebind(*object);
  }
}

// False means only that the name is unknown. An argument of the wrong type throws instead.
bool CallAction(Component& component, std::string_view name, const Argument& argument) {
  const Action* action = component.GetComponentType().FindAction(name);
  if (action) action->call(component, argument);
  return action != nullptr;
}

}  // namespace play
