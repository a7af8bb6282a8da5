#pragma once

#include <concepts>
#include <functional>
#include <list>
#include <mutex>
#include <string>
#include <utility>
#include <vector>

#include "engine/net/header_list.h"

namespace qs {

// A request as the server received it.
struct SentRequest {
  std::string Method;
  std::string Url;
  std::string Path;
  std::vector<std::pair<std::string, std::string>> Query;  // decoded
  HeaderList Headers;
  std::string Body;

  // The value of a query parameter, or an empty text.
  std::string Parameter(std::string_view name) const;
};

// The ways in which a response can fail.
enum class Mishap {
  None,
  Drop,      // the connection ends without a response
  Stall,     // the server never responds
  HalfBody,  // the connection ends in the middle of the body
  Garbage,   // the server sends invalid HTTP
};

struct ScriptedAnswer {
  int Status = 200;
  std::string Body;
  HeaderList Headers;
  Mishap Fault = Mishap::None;
  int Frames = 0;              // delay in frames
  double Seconds = 0;          // delay in seconds, following the time scale
  std::size_t ChunkBytes = 0;  // the body comes in pieces of this size, one a frame
  bool HidesLength = false;    // omits the Content-Length header
};

// The scripted responses of a test server, and the requests it received. A route is a method and a path, or a whole URL
// without its query, where "*" matches anything: "POST /missions", "GET /games/*", "* https://cdn.example/*".
//
//   backend.Answer("POST /missions", "missions/expired_chase.json");
//   backend.AnswerOnce("GET /ping", {.Status = 503});
//   backend.Answer("GET /games/*", [](const SentRequest& request) { return ScriptedAnswer{.Body = request.Path}; });
class AnswerBook {
 public:
  // `folder` holds the response files.
  explicit AnswerBook(std::string folder = ".") : _folder(std::move(folder)) {}

  // Sets the response to all later requests on the route. If several routes match, the newest wins.
  void Answer(std::string route, ScriptedAnswer answer);
  template <std::convertible_to<std::string> File>
  void Answer(std::string route, const File& file) {
    Answer(std::move(route), FromFile(file));
  }
  template <std::invocable<const SentRequest&> Find>
  void Answer(std::string route, Find find) {
    AddHandler(std::move(route), std::move(find));
  }

  // Queues a response for one request on the route. Queued responses are used in order, before those set by Answer.
  void AnswerOnce(std::string route, ScriptedAnswer answer);
  template <std::convertible_to<std::string> File>
  void AnswerOnce(std::string route, const File& file) {
    AnswerOnce(std::move(route), FromFile(file));
  }

  // The text of an answer file.
  std::string Read(const std::string& file) const;

  // The received requests, in order.
  std::vector<SentRequest> Sent(const std::string& route = "*") const;
  // Like Sent, but also clears the list: for a long-running server.
  std::vector<SentRequest> TakeSent();
  // The requests that no route matched, a line each; they were answered with 404.
  std::string Unexpected() const;

 protected:
  // Records the request and returns its response. Thread-safe.
  ScriptedAnswer Take(SentRequest request);

 private:
  using Handler = std::function<ScriptedAnswer(const SentRequest&)>;
  struct Entry {
    std::string Route;
    Handler Find;
  };

  ScriptedAnswer FromFile(const std::string& file) const;
  void AddHandler(std::string route, Handler handler);
  Handler Choose(const SentRequest& request);

  const std::string _folder;
  mutable std::mutex _lock;
  std::list<Entry> _once;    // the oldest first
  std::list<Entry> _always;  // the newest first
  std::vector<SentRequest> _sent;
  std::string _unexpected;
};

// The request as the server sees it.
SentRequest Received(std::string method, std::string url, HeaderList headers, std::string body);

}  // namespace qs
