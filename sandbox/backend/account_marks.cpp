/*
 * Marks the data in answers with the account they are for, so that it can be recognised if it
 * turns up elsewhere. Marked walks through the JSON and changes ids, readable texts and amounts,
 * each in its own way. Remove takes the marks off ids and texts in a request, but leaves amounts
 * as they are. FindIn looks for all three kinds, and knows an amount only if MarkedNumber has
 * recorded it in `_amounts`.
 */
#include "sandbox/backend/account_marks.h"

#include <algorithm>

#include "base/text.h"

namespace qs::sandbox {
namespace {

constexpr std::string_view kDigits = "0123456789";
constexpr std::size_t kIdDigits = 6;
constexpr std::size_t kLongestAmount = 9;  // longer numbers are times
// The endings go by an account's position in `_accounts`, so that list may hold no more accounts
// than there are endings.
constexpr const char* kEndings[] = {"313", "687"};

// Members that name games, art, parts of the lobby, products in the platform's store, or the players themselves.
constexpr std::string_view kSameForAll[] = {
    "asset_id",    "game_id",          "game_ids",  "set_game_id", "game_set_id",     "subcategory_id",
    "crm_tile_id", "store_product_id", "client_id", "app_id",      "game_account_id", "platform_account_id",
    "user_id",     "lobby_modules",
};

bool IsNumber(std::string_view text) { return !text.empty() && text.find_first_not_of(kDigits) == text.npos; }

bool IsId(std::string_view name) {
  return name == "id" || name.ends_with("_id") || name.ends_with("_ids") || name.ends_with("token") || name == "jwt";
}

// A name of one word is "Sprint" for a person, but "sprint" or "MissionsHub" for the client.
bool IsForPlayers(std::string_view name, const std::string& text) {
  return text.find(' ') != text.npos ||
         (name == "name" && text == ToUpper(text.substr(0, 1)) + ToLower(text.substr(1)));
}

}  // namespace

Json AccountMarks::Marked(std::string_view name, const Json& value, const std::string& account) {
  // This comes before the walk into objects and arrays, so everything inside such a member stays
  // unmarked too.
  if (std::ranges::count(kSameForAll, name) > 0) return value;
  if (value.IsObject()) {
    JsonObject members;
    for (const auto& [key, each] : value.Members()) members[key] = Marked(key, each, account);
    return members;
  }
  if (value.IsArray()) {
    JsonArray items;
    // Items are marked under the array's name, so the numbers in a member ending in "_ids" count
    // as ids.
    for (const Json& each : value.Items()) items.push_back(Marked(name, each, account));
    return items;
  }
  if (IsNumber(value.NumberDigits())) {
    return Json::FromDigits(MarkedNumber(name, std::string(value.NumberDigits()), account));
  }
  const std::string text = value.Or("");
  if (std::ranges::count(_accounts, text) > 0) return value;  // the client looks for its own id
  if (IsId(name) && IsNumber(text)) return MarkedNumber(name, text, account);
  const bool isMarked = !text.empty() && (IsId(name) || IsForPlayers(name, text));
  return isMarked ? text + '~' + account : value;
}

std::string AccountMarks::MarkedNumber(std::string_view name, std::string digits, const std::string& account) {
  if (IsId(name)) {
    // For an account "51", the id 42 becomes 51000042. The fixed six digits let Remove tell where
    // the account ends.
    return digits.size() > kIdDigits ? digits : account + std::string(kIdDigits - digits.size(), '0') + digits;
  }
  const std::string ending = kEndings[std::ranges::find(_accounts, account) - _accounts.begin()];
  if (digits.size() <= ending.size() || digits.size() > kLongestAmount) return digits;
  // With the ending 313, 12500 becomes 12313. Numbers of three digits or fewer were returned
  // above, so at least one digit of the original is left.
  digits.replace(digits.size() - ending.size(), ending.size(), ending);
  _amounts[account].insert(digits);
  return digits;
}

SentRequest AccountMarks::Remove(const SentRequest& request) const {
  return Received(request.Method, Remove(request.Url), request.Headers, Remove(request.Body));
}

std::string AccountMarks::Remove(std::string text) const {
  for (const std::string& account : _accounts) {
    text = ReplaceAll(ReplaceAll(text, '~' + account, ""), "%7E" + account, "");
    for (std::size_t at = 0; (at = text.find(account, at)) != text.npos; ++at) {
      const std::size_t end = std::min(text.find_first_not_of(kDigits, at), text.size());
      const std::string id = text.substr(at + account.size(), end - at - account.size());
      // Undoes MarkedNumber: 51000042 has six digits after "51", and std::stoi drops their zeros,
      // giving 42. A run with any other number of digits after the account stays as it is.
      if (id.size() == kIdDigits) text.replace(at, end - at, std::to_string(std::stoi(id)));
    }
  }
  return text;
}

std::string AccountMarks::FindIn(std::string_view text, const std::string& account) const {
  for (const std::string& mark : {'~' + account, "%7E" + account}) {
    if (text.find(mark) != text.npos) return mark;
  }
  const auto amounts = _amounts.find(account);
  for (std::size_t at = 0, end = 0; (at = text.find_first_of(kDigits, end)) != text.npos;) {
    // Commas are read as part of a number, so an amount shown as 12,313 still matches the recorded
    // 12313.
    end = std::min(text.find_first_not_of("0123456789,", at), text.size());
    const std::string number = ReplaceAll(text.substr(at, end - at), ",", "");
    if (number.size() == account.size() + kIdDigits && number.starts_with(account)) return number;
    if (amounts != _amounts.end() && amounts->second.contains(number)) return number;
  }
  return {};
}

}  // namespace qs::sandbox
