/*
 * Tells the living from the dead by a table with one generation for each slot: a Life is alive
 * while its generation equals that of its slot. Slots are used again, but with a new generation,
 * so an old Life doesn't match the next owner.
 */
#include "engine/core/listener.h"

#include <cxxabi.h>

#include <cstdlib>
#include <vector>

namespace play {

namespace {

struct LifeTable {
  std::vector<std::uint32_t> generations{0};       // slot 0 belongs to nobody
  std::vector<std::uint32_t> free;
};

/// Never released, because listeners may end after everything else of the process.
LifeTable& Lives() {
  static LifeTable& table = *new LifeTable();
  return table;
}

}  // namespace

Listener::Listener() {
  LifeTable& lives = Lives();
  if (lives.free.empty()) {
    life_.slot = static_cast<std::uint32_t>(lives.generations.size());
    lives.generations.push_back(1);
    // push_back may have moved the numbers, and Alive reads them through this pointer.
    Life::generations = lives.generations.data();
  } else {
    life_.slot = lives.free.back();
    lives.free.pop_back();
  }
  life_.generation = lives.generations[life_.slot];
}

Listener::~Listener() { EndLife(); }

void Listener::EndLife() {
  // A derived class may end its life before the destructor does; the slot must not be freed twice.
  if (!life_.Alive()) return;
  LifeTable& lives = Lives();
  std::uint32_t& generation = lives.generations[life_.slot];
  // 0 is skipped on overflow, since it means no life.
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
  for (const std::string_view own : {"play::", "(anonymous namespace)::"})
    for (std::size_t at; (at = name.find(own)) != std::string::npos;) name.erase(at, own.size());
  return name;
}

}  // namespace play
