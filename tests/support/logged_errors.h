#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace play {

/// A test fails on every error in the log that it doesn't expect. This function expects all errors that contain the
/// text, whether they are logged before or after the call. The test also fails if there is no such error.
///   ExpectError("can't be read");
void ExpectError(std::string_view text);

/// Like ExpectError, but only for errors that were already logged, and there may be none. For helpers that show the log
/// to the test, such as `Stage::Logged` and `Stage::Errors`.
void AcceptErrors(std::string_view text = {});

/// Returns a sentence for each unexpected or missing error of the test that has just ended, and forgets them for the
/// next test.
std::vector<std::string> TakeErrorFaults();

}  // namespace play
