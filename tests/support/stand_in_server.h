#pragma once

namespace play {

class Stage;

/// Lets the game on this stage talk to the server's stand-in, as in a story: each reply arrives in the next frame, and
/// `stage.Play("server next myid lost")` works. Call it before the game asks for anything.
void UseStandInServer(Stage& stage);

}  // namespace play
