#pragma once

#include <optional>
#include <string>
#include <vector>

#include "sandbox/backend/request.h"

namespace qs::sandbox {

// The requests that a route answers:
//
//   "/notices/list"                  any method, below /api (the main backend and the gateway)
//   "GET /piggybanks/{type}"         one method, with a path parameter
//   "POST {host}/liveops/events"     not below /api
//   "GET {host}/files/{path...}"     the last parameter takes the rest of the path
class RoutePattern {
 public:
  explicit RoutePattern(std::string route);

  // The path parameters, or nothing if the request does not match.
  std::optional<Request::Values> Match(const SentRequest& request) const;
  // Of several matching routes, the one with the fewest wildcards answers.
  int Wildcards() const;

  // In the notation of AnswerBook: "/api/piggybanks/*" and "GET /api/piggybanks/*".
  std::string ServerPath() const;
  std::string ServerRoute() const { return _method + ' ' + ServerPath(); }

 private:
  std::string _method = "*";
  std::vector<std::string> _segments;
};

}  // namespace qs::sandbox
