/*
 * Builds the scripts that a game's page evaluates, from fixed texts and from URLs that are put in
 * as string literals by Quote. The console forwarder sends through window.Engine, so that channel
 * has to exist by the time the first text is forwarded.
 */
#include "client/features/script_rendering/bridge/impl/page_scripts.h"

#include "base/json.h"
#include "base/text.h"

namespace qs::script_rendering::page_scripts {
namespace {

#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wc23-extensions"
constexpr char kGamePage[] = {
#embed "game_page.js"
};
#pragma clang diagnostic pop

// The quotation marks are part of what is replaced, because Quote brings its own.
constexpr const char* kUrlPlace = "\"MY_INJECTED_SEARCH_PARAMS\"";

}  // namespace

std::string Quote(std::string_view text, char quote) {
  std::string quoted = Json(text).ToString();
  // Old engines end a line, and so the literal, at these two characters.
  quoted = ReplaceAll(quoted, "\u2028", "\\u2028");
  quoted = ReplaceAll(quoted, "\u2029", "\\u2029");
  // The inner quotes are escaped before the outer ones are exchanged, or the outer ones would be
  // escaped too. The text it's first becomes "it's", then "it\'s" and finally 'it\'s'.
  if (quote == '\'') quoted = ReplaceAll(quoted, "'", "\\'");
  quoted.front() = quoted.back() = quote;
  return quoted;
}

const char* const kChannel = R"js(
window.Engine = {
  call: (message) => {
    const handlers = window.webkit && window.webkit.messageHandlers;
    if (handlers && handlers.engineControl) {
      handlers.engineControl.postMessage(message);
    } else {
      window.location = "engine:" + encodeURIComponent(message);
    }
  },
};
)js";

// With false at the end, only errors are forwarded, while the previous console still gets
// everything. encodeURI leaves commas alone, so the payload after the third comma can contain more
// of them.
const char* const kConsoleForwarder = R"js(
((forwardsAll) => {
  const previous = window.console;
  const replace = (level, forwards) => (...texts) => {
    previous[level](...texts);
    if (!forwards) return;
    window.Engine.call(["logToEngine", 0, 0, encodeURI(JSON.stringify({ level, message: texts.join(" ") }))].join(","));
  };
  window.console = {
    error: replace("error", true),
    log: replace("log", forwardsAll),
    info: replace("info", forwardsAll),
    warn: replace("warn", forwardsAll),
  };
})(false);
)js";

std::string PrepareGame(std::string_view gameUrl) {
  // The embedded bytes have no closing zero, so the length must come from the array's size.
  return ReplaceAll({kGamePage, sizeof(kGamePage)}, kUrlPlace, Quote(gameUrl));
}

std::string LoadScript(std::string_view url) {
  return "(() => {\n"
         "  const script = document.createElement(\"script\");\n"
         "  script.type = \"text/javascript\";\n"
         "  script.src = " +
         Quote(url) +
         ";\n"
         "  document.head.appendChild(script);\n"
         "})();";
}

}  // namespace qs::script_rendering::page_scripts
