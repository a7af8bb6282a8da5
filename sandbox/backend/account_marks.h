#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/json.h"
#include "engine/testing/net/answer_book.h"

namespace qs::sandbox {

// Gives each game account its own texts, amounts and ids, whatever feature they come from, so that a test sees whose
// data the client shows. For account 2002, "Spin 20 times" becomes "Spin 20 times~2002". The features do not notice.
class AccountMarks {
 public:
  explicit AccountMarks(std::vector<std::string> accounts) : _accounts(std::move(accounts)) {}

  // Marks an answer or a push event for the account that gets it.
  Json Add(const Json& sent, const std::string& account) { return Marked({}, sent, account); }
  SentRequest Remove(const SentRequest& request) const;

  // The first thing in a text or a request that only this account was sent, or an empty text.
  std::string FindIn(std::string_view text, const std::string& account) const;

 private:
  Json Marked(std::string_view name, const Json& value, const std::string& account);
  std::string MarkedNumber(std::string_view name, std::string digits, const std::string& account);
  std::string Remove(std::string text) const;

  const std::vector<std::string> _accounts;
  std::map<std::string, std::set<std::string>> _amounts;  // that each account was sent
};

}  // namespace qs::sandbox
