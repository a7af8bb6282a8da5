/*
 * Matches incoming requests against scripted routes and keeps a record of them. Received turns the
 * raw parts of a request into a SentRequest, and Take passes it to Choose, which logs it and picks
 * a handler: first a queued one, then a lasting one, else none, which becomes a 404. One lock
 * guards the routes and the records, since the test and the server may use them from different
 * threads.
 */
#include "engine/testing/net/answer_book.h"

#include <fnmatch.h>

#include <algorithm>
#include <fstream>
#include <iterator>

#include "base/exception.h"
#include "base/text.h"
#include "engine/net/url.h"

namespace qs {
namespace {

bool Matches(const std::string& route, const SentRequest& request) {
  // Without a '?' find returns npos, and substr keeps the whole URL.
  const std::string address = request.Url.substr(0, request.Url.find('?'));
  return fnmatch(route.c_str(), (request.Method + ' ' + request.Path).c_str(), FNM_NOESCAPE) == 0 ||
         fnmatch(route.c_str(), (request.Method + ' ' + address).c_str(), FNM_NOESCAPE) == 0;
}

// Plus signs must become spaces before the escapes are decoded, or an escaped plus would be lost:
// "a%2Bb+c" gives "a+b c".
std::string FormText(std::string text) { return UnescapeUrl(ReplaceAll(std::move(text), "+", " ")); }

}  // namespace

std::string SentRequest::Parameter(std::string_view name) const {
  // If a name occurs more than once, the first value counts.
  const auto found = std::find_if(Query.begin(), Query.end(), [&](const auto& each) { return each.first == name; });
  return found == Query.end() ? std::string() : found->second;
}

SentRequest Received(std::string method, std::string url, HeaderList headers, std::string body) {
  SentRequest request{.Method = std::move(method), .Url = std::move(url)};
  request.Headers = std::move(headers);
  request.Body = std::move(body);
  const auto parts = Url::Parse(request.Url);
  // A URL that does not parse still gives a request, with an empty path and no query.
  if (!parts) return request;
  request.Path = parts->Path;
  if (parts->Query.empty()) return request;
  for (const std::string& pair : Split(parts->Query, '&')) {
    // Both limits handle a pair without '=': "flag" becomes the name "flag" with an empty value.
    // Only the first '=' splits, so "a=b=c" gives "a" and "b=c".
    const std::size_t equals = std::min(pair.find('='), pair.size());
    request.Query.emplace_back(FormText(pair.substr(0, equals)),
                               FormText(pair.substr(std::min(equals + 1, pair.size()))));
  }
  return request;
}

void AnswerBook::AddHandler(std::string route, Handler handler) {
  const std::lock_guard lock(_lock);
  _always.push_front({std::move(route), std::move(handler)});
}

void AnswerBook::Answer(std::string route, ScriptedAnswer answer) {
  AddHandler(std::move(route), [answer = std::move(answer)](const SentRequest&) { return answer; });
}

void AnswerBook::AnswerOnce(std::string route, ScriptedAnswer answer) {
  const std::lock_guard lock(_lock);
  _once.push_back({std::move(route), [answer = std::move(answer)](const SentRequest&) { return answer; }});
}

ScriptedAnswer AnswerBook::FromFile(const std::string& file) const {
  return {.Body = Read(file), .Headers = {{"Content-Type", "application/json"}}};
}

std::string AnswerBook::Read(const std::string& file) const {
  const std::string path = _folder + '/' + file;
  std::ifstream stream(path, std::ios::binary);
  if (!stream) throw IoException("There is no answer file " + path);
  return {std::istreambuf_iterator<char>(stream), {}};
}

std::vector<SentRequest> AnswerBook::Sent(const std::string& route) const {
  const std::lock_guard lock(_lock);
  std::vector<SentRequest> matching;
  std::copy_if(_sent.begin(), _sent.end(), std::back_inserter(matching),
               [&](const SentRequest& each) { return Matches(route, each); });
  return matching;
}

std::vector<SentRequest> AnswerBook::TakeSent() {
  const std::lock_guard lock(_lock);
  return std::exchange(_sent, {});
}

std::string AnswerBook::Unexpected() const {
  const std::lock_guard lock(_lock);
  return _unexpected;
}

ScriptedAnswer AnswerBook::Take(SentRequest request) {
  const Handler handler = Choose(request);
  // The handler runs after Choose has released the lock, so it may itself call Sent or Answer
  // without a deadlock.
  return handler ? handler(request) : ScriptedAnswer{.Status = 404};
}

AnswerBook::Handler AnswerBook::Choose(const SentRequest& request) {
  const std::lock_guard lock(_lock);
  // Recorded before the search, so that Sent also shows requests that no route matched.
  _sent.push_back(request);
  const auto matches = [&](const Entry& each) { return Matches(each.Route, request); };
  if (const auto once = std::find_if(_once.begin(), _once.end(), matches); once != _once.end()) {
    // Taken out and erased under the same lock, so two requests at once cannot get the same queued
    // answer.
    const Handler handler = std::move(once->Find);
    _once.erase(once);
    return handler;
  }
  const auto always = std::find_if(_always.begin(), _always.end(), matches);
  if (always != _always.end()) return always->Find;
  _unexpected += request.Method + ' ' + request.Url + '\n';
  return {};
}

}  // namespace qs
