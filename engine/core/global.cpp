#include "engine/core/global.h"

#include <vector>

namespace play {

namespace {

std::vector<GlobalBase*>& AllMade() {
  static std::vector<GlobalBase*>& made = *new std::vector<GlobalBase*>();
  return made;
}

}  // namespace

void GlobalBase::Made() { AllMade().push_back(this); }

void GlobalBase::ResetAll() {
  while (!AllMade().empty()) {
    GlobalBase* last = AllMade().back();
    AllMade().pop_back();
    last->Reset();
  }
}

}  // namespace play
