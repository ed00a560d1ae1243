#pragma once

#include <string>

namespace play {

class Stage;

/// Lets the game on this stage talk to the server's stand-in, as in a story: each reply arrives in the next frame, and
/// `stage.Play("server next myid lost")` works. Call it before the game asks for anything, and again after
/// `PlayerStage::RestartGame`; the server then still knows its users.
void UseStandInServer(Stage& stage);

/// Lets the game get the server's time and log in as a guest, without the usual wait. Returns the user's id. The tables
/// of the game have to be loaded, as on a PlayerStage.
std::string LogInAsGuest(Stage& stage);

}  // namespace play
