#include "game/net/server_manager.h"

#include "engine/core/global.h"

namespace play {

namespace {

Global<ServerManager> serverManager;

}  // namespace

ServerManager& ServerManager::Instance() { return *serverManager; }

void ServerManager::UploadPlayerLevel(const std::string&) {}

}  // namespace play
