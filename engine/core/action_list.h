#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/core/ref_target.h"

namespace play {

class ClipState;
class Component;
class Object;

/// The argument of an action: nothing, a bool, number, text or object, or the clip that calls the action.
using Argument = std::variant<std::monostate, bool, double, std::string, Ref<Object>, ClipState*>;

/// A function of a component that content can call by its name.
struct Action {
  enum class ArgumentType { Nothing, Bool, Int, Number, Text, Object, Clip };
  std::string name;
  ArgumentType argumentType = ArgumentType::Nothing;
  void (*call)(Component& component, const Argument& argument) = nullptr;  // throws if the argument has the wrong type
};

/// A list of actions that content has named, called one after the other. Actions of components that have been
/// destroyed are skipped.
class ActionList {
 public:
  struct Call {
    Ref<Component> component;
    Ref<Object> object;  // set instead of `component` for Show and Hide, which every object has
    const Action* action = nullptr;
    Argument argument;
  };
  std::vector<Call> calls;
  std::vector<std::string> texts;  // the calls, as content writes them

  void operator()() const { (*this)(Argument{}); }
  void operator()(const Argument& defaultArgument) const;  // for actions whose argument isn't written in the content
  bool empty() const { return calls.empty(); }
  void Rebind();  // after a copy: makes the calls refer to the copied components and objects
};

/// Calls an action of the component by its name. Returns false if the component has no such action.
bool CallAction(Component& component, std::string_view name, const Argument& argument = {});

double NumberOf(const Argument& argument);
int IntOf(const Argument& argument);
bool BoolOf(const Argument& argument);
std::string TextOf(const Argument& argument);
Object* ObjectOf(const Argument& argument);
ClipState* ClipOf(const Argument& argument);

/// Makes an Action that calls this method of the component class T.
template <class T, auto method> Action MakeAction(const char* name);

// ---- templates

namespace detail {

template <class A> constexpr Action::ArgumentType ArgumentTypeOf() {
  using Plain = std::remove_cvref_t<A>;
  if constexpr (std::is_same_v<Plain, bool>) return Action::ArgumentType::Bool;
  else if constexpr (std::is_integral_v<Plain> || std::is_enum_v<Plain>) return Action::ArgumentType::Int;
  else if constexpr (std::is_floating_point_v<Plain>) return Action::ArgumentType::Number;
  else if constexpr (std::is_same_v<Plain, ClipState*>) return Action::ArgumentType::Clip;
  else if constexpr (std::is_same_v<Plain, std::string> || std::is_same_v<Plain, std::string_view>)
    return Action::ArgumentType::Text;
  else return Action::ArgumentType::Object;
}

template <class A> auto ArgumentAs(const Argument& argument) {
  using Plain = std::remove_cvref_t<A>;
  constexpr Action::ArgumentType type = ArgumentTypeOf<A>();
  if constexpr (type == Action::ArgumentType::Bool) return BoolOf(argument);
  else if constexpr (type == Action::ArgumentType::Int) return static_cast<Plain>(IntOf(argument));
  else if constexpr (type == Action::ArgumentType::Number) return static_cast<Plain>(NumberOf(argument));
  else if constexpr (type == Action::ArgumentType::Clip) return ClipOf(argument);
  else if constexpr (type == Action::ArgumentType::Text) return TextOf(argument);
  else return Plain(ObjectOf(argument));
}

template <class T, auto method, class Class, class Result> Action MakeActionOf(const char* name, Result (Class::*)()) {
  return {name, Action::ArgumentType::Nothing,
          [](Component& component, const Argument&) { (static_cast<T&>(component).*method)(); }};
}
template <class T, auto method, class Class, class Result, class A>
Action MakeActionOf(const char* name, Result (Class::*)(A)) {
  return {name, ArgumentTypeOf<A>(), [](Component& component, const Argument& argument) {
            (static_cast<T&>(component).*method)(ArgumentAs<A>(argument));
          }};
}

}  // namespace detail

template <class T, auto method> Action MakeAction(const char* name) {
  return detail::MakeActionOf<T, method>(name, method);
}

}  // namespace play
