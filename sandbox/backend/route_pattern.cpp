/*
 * Matches requests to routes by comparing their paths segment by segment. The constructor splits a
 * route into a method and segments, Match compares these with a request and collects the
 * parameters, and ServerPath turns them back into a path with stars.
 */
#include "sandbox/backend/route_pattern.h"

#include <algorithm>
#include <string_view>

#include "base/text.h"
#include "engine/net/url.h"

namespace qs::sandbox {
namespace {

bool IsPathParameter(const std::string& segment) { return segment.starts_with('{') && segment.ends_with('}'); }

}  // namespace

RoutePattern::RoutePattern(std::string route) {
  if (const std::size_t space = route.find(' '); space != std::string::npos) {
    _method = route.substr(0, space);
    route.erase(0, space + 1);
  }
  constexpr std::string_view kHost = "{host}";
  _segments = Split(route.starts_with(kHost) ? route.substr(kHost.size()) : "/api" + route, '/');
}

std::optional<Request::Values> RoutePattern::Match(const SentRequest& request) const {
  std::vector<std::string> asked = Split(request.Path, '/');
  while (_segments.back().ends_with("...}") && asked.size() > _segments.size()) {
    // Folds surplus segments into the last one from the end: for "{path...}", a, b and c become a
    // and "b/c", then "a/b/c".
    asked[asked.size() - 2] += '/' + asked.back();
    asked.pop_back();
  }
  if (asked.size() != _segments.size() || (_method != "*" && _method != request.Method)) return {};
  Request::Values parameters;
  for (std::size_t i = 0; i < asked.size(); ++i) {
    const std::string& segment = _segments[i];
    if (IsPathParameter(segment)) {
      // The name ends at the first dot or brace, so "{path...}" gives "path". Unescaping comes
      // after the split, so an escaped slash does not divide a segment.
      parameters.emplace_back(segment.substr(1, segment.find_first_of(".}") - 1), UnescapeUrl(asked[i]));
    } else if (segment != asked[i]) {
      return {};
    }
  }
  return parameters;
}

// A path parameter weighs more than an open method.
int RoutePattern::Wildcards() const {
  // "GET /a/{b}" counts 2 and "/a/b" counts 1, so the latter answers a GET of /a/b.
  return 2 * static_cast<int>(std::ranges::count_if(_segments, IsPathParameter)) + (_method == "*");
}

std::string RoutePattern::ServerPath() const {
  std::vector<std::string> segments = _segments;
  std::ranges::replace_if(segments, IsPathParameter, "*");
  return Join(segments, "/");
}

}  // namespace qs::sandbox
