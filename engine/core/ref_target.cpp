/*
 * Gives each RefTarget a slot in a shared table, along with the generation that the slot has at
 * that time. Ending a life raises the slot's generation, so old copies of that Life no longer
 * match, and frees the slot for a later RefTarget. Type names for messages are made readable here
 * too.
 */
#include "engine/core/ref_target.h"

#include <cxxabi.h>

#include <cctype>
#include <cstdlib>
#include <vector>

namespace play {

namespace {

struct LifeTable {
  std::vector<std::uint32_t> generations{0};  // no RefTarget has slot 0
  std::vector<std::uint32_t> free;
};

/// Never released, because some RefTargets are destroyed only at the very end of the process.
LifeTable& Lives() {
  static LifeTable& table = *new LifeTable();
  return table;
}

}  // namespace

RefTarget::RefTarget() {
  LifeTable& lives = Lives();
  if (lives.free.empty()) {
    life_.slot = static_cast<std::uint32_t>(lives.generations.size());
    lives.generations.push_back(1);
    // push_back may have moved the array that Life::Alive() reads.
    Life::generations = lives.generations.data();
  } else {
    life_.slot = lives.free.back();
    lives.free.pop_back();
  }
  life_.generation = lives.generations[life_.slot];
}

RefTarget::~RefTarget() { EndLife(); }

void RefTarget::EndLife() {
  // If the life was ended before the destructor runs, the slot may already belong to another
  // RefTarget, whose life mustn't end here.
  if (!life_.Alive()) return;
  LifeTable& lives = Lives();
  std::uint32_t& generation = lives.generations[life_.slot];
  // 0 is skipped on overflow, because it marks a Life that refers to nothing.
  if (++generation == 0) generation = 1;
  lives.free.push_back(life_.slot);
}

MissingReference::MissingReference(const std::type_info& type)
    : std::runtime_error("a reference to " + TypeName(type) + " refers to nothing") {}

std::string TypeName(const std::type_info& type) {
  int status = 0;
  char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
  std::string name = status == 0 ? readable : type.name();
  std::free(readable);
  for (std::size_t at = 0; (at = name.find("::", at)) != std::string::npos;) {
    // Finds where the qualifier before the colons starts; with no separator in front, npos + 1
    // wraps to 0. So play::Ref<play::Door> becomes Ref<Door>.
    const std::size_t begin = name[at - 1] == ')' ? name.rfind('(', at) : name.find_last_of("<,( :", at - 1) + 1;
    if (std::isupper(static_cast<unsigned char>(name[begin]))) {
      at += 2;  // the name of an enclosing class stays
    } else {
      name.erase(begin, at + 2 - begin);
      at = begin;
    }
  }
  return name;
}

}  // namespace play
