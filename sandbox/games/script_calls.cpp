/*
 * Turns the text of a script into a list of calls without running it. ReadScriptCalls cuts off one
 * statement after another: first the name before the bracket or equals sign, then the values.
 * TakeValues rewrites the values as the text of a JSON array and leaves the parsing to Json. The
 * Take functions share one view of the script, and each removes from its front what it has read.
 */
#include "sandbox/games/script_calls.h"

#include <algorithm>
#include <cctype>

#include "base/text.h"

namespace qs::sandbox {
namespace {

bool IsWordLetter(char letter) { return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_'; }

std::string_view TakeWhile(std::string_view& script, auto belongs) {
  const auto end = std::ranges::find_if_not(script, belongs);
  const std::string_view taken = script.substr(0, static_cast<std::size_t>(end - script.begin()));
  script.remove_prefix(taken.size());
  return taken;
}

// A text in either kind of quotes, as JSON.
std::string TakeText(std::string_view& script) {
  const char quote = script.front();
  std::size_t end = 1;
  while (end < script.size() && script[end] != quote) end += script[end] == '\\' ? 2 : 1;
  std::string text(script.substr(0, end + 1));
  script.remove_prefix(std::min(end + 1, script.size()));
  // JSON has no escape for a single quote, so 'it\'s' has to become "it's".
  if (quote == '\'') text = '"' + ReplaceAll(text.substr(1, text.size() - 2), "\\'", "'") + '"';
  return text;
}

// In scripts, the names of members need no quotes.
std::string WordAsJson(std::string_view word) {
  const bool isValue = word == "true" || word == "false" || word == "null" || !std::isalpha(word.front());
  return word == "undefined" ? "null" : isValue ? std::string(word) : '"' + std::string(word) + '"';
}

// The values up to this character, if it is outside of all brackets, or up to the end.
JsonArray TakeValues(std::string_view& script, char end) {
  std::string json = "[";
  // In f([1, 2]) the inner brackets raise depth to 1 and bring it back to 0, so the loop ends at
  // the round bracket and json is "[[1, 2]" by then.
  for (int depth = 0; !script.empty() && (depth > 0 || script.front() != end);) {
    const char next = script.front();
    if (next == '"' || next == '\'') {
      json += TakeText(script);
    } else if (IsWordLetter(next)) {
      json += WordAsJson(TakeWhile(script, [](char each) { return IsWordLetter(each) || each == '.'; }));
    } else {
      depth += next == '(' || next == '[' || next == '{';
      depth -= next == ')' || next == ']' || next == '}';
      json += next;
      script.remove_prefix(1);
    }
  }
  return Json::Parse(json + ']').Items();
}

}  // namespace

std::vector<ScriptCall> ReadScriptCalls(std::string_view script) {
  const auto separates = [](char each) { return each == ';' || std::isspace(static_cast<unsigned char>(each)); };
  std::vector<ScriptCall> calls;
  for (TakeWhile(script, separates); !script.empty(); TakeWhile(script, separates)) {
    const std::string path(
        Trim(TakeWhile(script, [](char each) { return each != '(' && each != '=' && each != ';'; })));
    // Without a dot, rfind gives npos, and npos + 1 is 0, so the whole path is the name.
    ScriptCall& call = calls.emplace_back(path.substr(path.rfind('.') + 1));
    if (script.empty() || script.front() == ';') throw JsonException("The page cannot run " + path);
    const char end = script.front() == '(' ? ')' : ';';
    script.remove_prefix(1);
    call.Arguments = TakeValues(script, end);
    // The last assignment of a script may have no semicolon to remove.
    if (!script.empty()) script.remove_prefix(1);
  }
  return calls;
}

}  // namespace qs::sandbox
