/*
 * Lists the globals as they are made and resets them newest first, so one that another used in its
 * constructor outlives it.
 */
#include "engine/core/global.h"

#include <vector>

namespace play {

namespace {

std::vector<GlobalBase*>& RegisteredGlobals() {
  static std::vector<GlobalBase*>& globals = *new std::vector<GlobalBase*>();
  return globals;
}

}  // namespace

void GlobalBase::Register() { RegisteredGlobals().push_back(this); }

void GlobalBase::ResetAll() {
  while (!RegisteredGlobals().empty()) {
    GlobalBase* last = RegisteredGlobals().back();
    // It leaves the list first, since its destructor may make globals again, which this loop then
    // resets too.
    RegisteredGlobals().pop_back();
    last->Reset();
  }
}

}  // namespace play
