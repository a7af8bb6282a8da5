/*
 * Gathers secret values by the names they are sent under, then looks for them in the log, the
 * preferences and the stored files. LearnFrom takes requests apart, down to JSON nested in texts,
 * and fills _secrets through Learn; Search first learns from the stage's records and then passes
 * each place to SearchIn. SearchIn tries the spellings from FormsOf, so an escaped or encoded copy
 * is found too. Log lines may come from other threads, so _followed is guarded by _lock.
 */
#include "sandbox/test/journeys/secret_watch.h"

#include <algorithm>
#include <set>

#include "base/text.h"
#include "engine/device/base64.h"
#include "engine/files/folders.h"
#include "engine/files/local_files.h"
#include "engine/net/url.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/stage.h"

namespace qs::sandbox {
namespace {

constexpr std::size_t kShortest = 8;  // what is shorter also occurs by chance
constexpr std::size_t kShownAround = 80;

// Compares without case, underscores and hyphens, and anywhere in the name: \"X-Auth-Token\"
// becomes \"xauthtoken\" and matches \"token\". New words in the list must therefore be lower case
// and free of both signs.
bool IsTelling(const std::string& name) {
  constexpr std::string_view kWords[] = {"token",    "jwt",   "signature",     "receipt",        "secret", "key",
                                         "password", "email", "authorization", "registrationid", "otp"};
  std::string plain = ToLower(name);
  std::erase_if(plain, [](char each) { return each == '_' || each == '-'; });
  return std::ranges::any_of(kWords, [&](std::string_view each) { return plain.find(each) != plain.npos; });
}

// How the text may be written.
std::set<std::string> FormsOf(const std::string& text) {
  std::set<std::string> forms{text, EscapeUrl(text)};
  std::string quoted = text;
  // JSON is often put as a text into other JSON, which escapes it again. Three rounds turn a quote
  // mark into one, three and then seven backslashes before it. The quotes that ToString puts
  // around the text are cut off each time.
  for (int depth = 0; depth < 3; ++depth) {
    quoted = Json(quoted).ToString();
    quoted = quoted.substr(1, quoted.size() - 2);
    forms.insert(quoted);
    forms.insert(ReplaceAll(quoted, "/", "\\/"));
  }
  // As a part of a longer text, its Base64 depends on where it begins. Leave out the digits that it shares.
  for (std::size_t before = 0; before < 3; ++before) {
    const std::string encoded = ToBase64(std::string(before, ' ') + text);
    // A digit holds 6 bits, so begin rounds up and end rounds down to digits made of the text
    // alone. With one byte before a text of 8, begin is 13 / 6 = 2 and end is 72 / 6 = 12, which
    // keeps digits 2 to 11.
    const std::size_t begin = (before * 8 + 5) / 6, end = (before + text.size()) * 8 / 6;
    forms.insert(encoded.substr(begin, end - begin));
    // The same digits in the alphabet for URLs, which has - and _ in place of + and /.
    forms.insert(ReplaceAll(ReplaceAll(encoded.substr(begin, end - begin), "+", "-"), "/", "_"));
  }
  return forms;
}

// The phone's applications keep these files in the client's folder.
bool IsOfThePhone(const std::string& path) {
  return path.ends_with("/play_store.json") || path.ends_with("/phone_notifications.json");
}

}  // namespace

// Hears only what is logged from now on, so call it before the lines that matter.
void SecretWatch::FollowLog() { _stage.Platform().Log->MessageReceivedThreaded += {this, &SecretWatch::Hear}; }

void SecretWatch::Hear(const LogMessage& message) {
  const std::lock_guard lock(_lock);
  _followed += message.Text + '\n';
}

void SecretWatch::Learn(const std::string& name, const std::string& secret) {
  // A value that is learned again under another name keeps its first one, as emplace does not
  // overwrite.
  if (secret.size() >= kShortest) _secrets.emplace(secret, name);
}

void SecretWatch::LearnFrom(const std::vector<SentRequest>& requests) {
  for (const SentRequest& each : requests) {
    for (const auto& [name, value] : each.Query) LearnFromText(name, value);
    for (const auto& [name, value] : each.Headers) {
      // Without a space, rfind gives npos, and adding 1 wraps it to 0, so the whole value is
      // taken.
      if (IsTelling(name)) Learn(name, value.substr(value.rfind(' ') + 1));  // without "Bearer"
    }
    if (each.Body.starts_with('{') || each.Body.starts_with('[')) {
      LearnFromText("", each.Body);
    } else {
      // Any other body is read as a form: placed behind a made-up address, it is split into names
      // and values like a query.
      for (const auto& [name, value] : Received("", "http://form/?" + each.Body, {}, "").Query)
        LearnFromText(name, value);
    }
  }
}

// Learns the text as a whole if its name is telling, and also looks inside if it may be JSON.
// Together with the LearnFrom below it descends until no text holds further JSON.
void SecretWatch::LearnFromText(const std::string& name, const std::string& text) {
  if (IsTelling(name)) Learn(name, text);
  if (!text.starts_with('{') && !text.starts_with('[')) return;
  try {
    LearnFrom(name, Json::Parse(text));
  } catch (const JsonException&) {  // only looks like JSON
  }
}

void SecretWatch::LearnFrom(const std::string& name, const Json& value) {
  if (value.IsText()) LearnFromText(name, value.As<std::string>());
  // Items take the name of their list, so the texts in a list called \"tokens\" are learned as
  // well.
  for (const Json& each : value.Items()) LearnFrom(name, each);
  for (const auto& [member, each] : value.Members()) LearnFrom(member, each);
}

std::string SecretWatch::Search() {
  // Learning has to come first, because SearchIn finds nothing but what _secrets already holds.
  LearnFrom(_stage.Backend().Sent());
  // An opened address counts as a request, so that the secrets in its query are learned too.
  for (const std::string& each : _stage.Platform().Device->OpenedUrls) LearnFrom({Received("GET", each, {}, "")});
  std::string log;
  for (const LogMessage& each : _stage.Platform().Log->Messages()) log += each.Text + '\n';
  {
    const std::lock_guard lock(_lock);
    log += _followed;
  }
  std::string found = SearchIn("the log", log);
  for (const auto& [key, value] : _stage.Platform().Preferences->All()) {
    if (const auto* text = std::get_if<std::string>(&value)) found += SearchIn("the preference " + key, *text);
  }
  const LocalFiles files;
  const Folders& folders = *_stage.Platform().Folders;
  for (const std::string& folder : {folders.Persistent, folders.TemporaryCache}) {
    for (const FileInfo& each : files.ListFiles(folder, "*", IFiles::Depth::Recursive)) {
      // The path is searched along with the content, since a secret may also be part of a file's
      // name.
      if (!IsOfThePhone(each.Path)) found += SearchIn(each.Path, each.Path + '\n' + files.Read(each.Path));
    }
  }
  return found;
}

std::string SecretWatch::SearchIn(const std::string& place, const std::string& text) const {
  std::string found;
  for (const auto& [secret, name] : _secrets) {
    for (const std::string& form : FormsOf(secret)) {
      const std::size_t at = text.find(form);
      if (at == text.npos) continue;
      // Stops at the start of the text: a match at 30 is shown from 0, one at 200 from 120.
      const std::size_t begin = at - std::min(at, kShownAround);
      found += name + " is in " + place + ": " + text.substr(begin, at - begin + form.size()) + '\n';
      // One line for each secret and place is enough, even if several forms of it occur there.
      break;
    }
  }
  return found;
}

}  // namespace qs::sandbox
