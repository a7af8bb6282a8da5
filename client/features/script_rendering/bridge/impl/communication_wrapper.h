#pragma once

#include <string>

#include "base/json.h"

namespace qs::script_rendering {

// Translates between the client's commands and events, and those that script games know.
struct CommunicationWrapper {
  // The arguments of a call into the page, or the reason why the command cannot be sent.
  struct Arguments {
    std::string Text;
    std::string Error;  // empty if there is none
  };

  // The game's name of a command. Empty if games of this kind do not take it.
  static std::string TranslateCommand(const std::string& command);
  // Takes the translated name. The parameters are a JSON text, or empty if there are none.
  static Arguments GetOutboundPayload(const std::string& command, const std::string& parameters);

  // The payload of a game's event as the client expects it.
  static Json GetPayload(const std::string& event, const Json& payload);
};

}  // namespace qs::script_rendering
