#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/core/listener.h"

namespace play {

class ClipState;
class Component;
class Object;

/// What an operation is called with: nothing, a bool, number, text or object, or the clip that calls the operation.
using Argument = std::variant<std::monostate, bool, double, std::string, Ref<Object>, ClipState*>;

/// An operation of a component that content can call by its name.
struct Action {
  enum class Takes { Nothing, Bool, Int, Number, Text, Object, Clip };
  std::string name;
  Takes takes = Takes::Nothing;
  void (*call)(Component& component, const Argument& argument) = nullptr;  // throws if the argument has the wrong type
};

/// A list of operations that content has named, called one after the other. Operations of components that have been
/// destroyed are skipped.
class Calls {
 public:
  struct Call {
    Ref<Component> component;
    Ref<Object> object;  // set instead of `component` for Show and Hide, which every object has
    const Action* action = nullptr;
    Argument argument;
  };
  std::vector<Call> calls;
  std::vector<std::string> written;  // as written in the content

  void operator()() const { (*this)(Argument{}); }
  void operator()(const Argument& given) const;  // operations without an argument in the content get this one
  bool empty() const { return calls.empty(); }
  void Rebind();  // after a copy: makes the calls refer to the copied components and objects
};

/// Calls an operation of the component by its name. Returns false if the component has no such operation.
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

template <class A> constexpr Action::Takes TakesOf() {
  using Plain = std::remove_cvref_t<A>;
  if constexpr (std::is_same_v<Plain, bool>) return Action::Takes::Bool;
  else if constexpr (std::is_integral_v<Plain> || std::is_enum_v<Plain>) return Action::Takes::Int;
  else if constexpr (std::is_floating_point_v<Plain>) return Action::Takes::Number;
  else if constexpr (std::is_same_v<Plain, ClipState*>) return Action::Takes::Clip;
  else if constexpr (std::is_same_v<Plain, std::string> || std::is_same_v<Plain, std::string_view>)
    return Action::Takes::Text;
  else return Action::Takes::Object;
}

template <class A> auto ArgumentAs(const Argument& argument) {
  using Plain = std::remove_cvref_t<A>;
  constexpr Action::Takes takes = TakesOf<A>();
  if constexpr (takes == Action::Takes::Bool) return BoolOf(argument);
  else if constexpr (takes == Action::Takes::Int) return static_cast<Plain>(IntOf(argument));
  else if constexpr (takes == Action::Takes::Number) return static_cast<Plain>(NumberOf(argument));
  else if constexpr (takes == Action::Takes::Clip) return ClipOf(argument);
  else if constexpr (takes == Action::Takes::Text) return TextOf(argument);
  else return Plain(ObjectOf(argument));
}

template <class T, auto method, class Class, class Result> Action MakeActionOf(const char* name, Result (Class::*)()) {
  return {name, Action::Takes::Nothing,
          [](Component& component, const Argument&) { (static_cast<T&>(component).*method)(); }};
}
template <class T, auto method, class Class, class Result, class A>
Action MakeActionOf(const char* name, Result (Class::*)(A)) {
  return {name, TakesOf<A>(), [](Component& component, const Argument& argument) {
            (static_cast<T&>(component).*method)(ArgumentAs<A>(argument));
          }};
}

}  // namespace detail

template <class T, auto method> Action MakeAction(const char* name) {
  return detail::MakeActionOf<T, method>(name, method);
}

}  // namespace play
