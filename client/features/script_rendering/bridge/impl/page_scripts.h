#pragma once

#include <string>
#include <string_view>

// The scripts that turn an empty page into a script game's page.

namespace qs::script_rendering::page_scripts {

// Writes a text as a string literal. A text without special characters stays as it is.
std::string Quote(std::string_view text, char quote = '"');

// The page's channel to the client, for web views that provide none.
extern const char* const kChannel;
// Sends the errors of the page's console to the client too.
extern const char* const kConsoleForwarder;

// Gives the page the parameters in the game's URL. Run it before the game's own script.
std::string PrepareGame(std::string_view gameUrl);
std::string LoadScript(std::string_view url);

}  // namespace qs::script_rendering::page_scripts
