#include "game/track/powerups/raft.h"

#include "engine/core/global.h"

namespace play {

namespace {

Global<Raft> raft;
Global<Event<int>> getOn, getOff;

}  // namespace

Raft& Raft::Instance() { return *raft; }
Event<int>& WaterBoard::GetOnWaterBoard() { return *getOn; }
Event<int>& WaterBoard::GetOffWaterBoard() { return *getOff; }

}  // namespace play
