#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/json.h"

namespace qs::sandbox {

// A call in a script that the client evaluates in a page. An assignment reads as a call with the new value.
struct ScriptCall {
  std::string Function;  // without the objects that lead to it
  JsonArray Arguments;
};

// Reads "pellacor.Game.gameClient.legacy.setBet(3);window.frontendTimerActive = false". Throws if the script has more
// than that.
std::vector<ScriptCall> ReadScriptCalls(std::string_view script);

}  // namespace qs::sandbox
