#pragma once

#include <cstddef>
#include <initializer_list>
#include <stdexcept>
#include <vector>

#include "engine/core/enumeration.h"

namespace play {

/// One value for each member of an enumeration. Members that are added to the enumeration are included automatically.
///   EnumArray<Fruit, int> eaten;
///   ++eaten[Fruit::Pear];
///   const EnumArray<Fruit, const char*> colors{"red", "green", "blue"};  // throws if a member has no value
template <Enumerated E, class T> class EnumArray {
 public:
  EnumArray() : values_(count()) {}
  EnumArray(std::initializer_list<T> values) : values_(values) {
    if (values.size() != count())
      throw std::logic_error("there has to be one value for each member from " + ToString(EnumValues<E>().front()) +
                             " to " + ToString(EnumValues<E>().back()));
  }

  decltype(auto) operator[](E member) { return values_.at(static_cast<std::size_t>(member)); }
  decltype(auto) operator[](E member) const { return values_.at(static_cast<std::size_t>(member)); }

  // All of them, for loops
  auto begin() { return values_.begin(); }
  auto end() { return values_.end(); }

 private:
  static std::size_t count() { return static_cast<std::size_t>(EnumValues<E>().back()) + 1; }
  std::vector<T> values_;
};

}  // namespace play
