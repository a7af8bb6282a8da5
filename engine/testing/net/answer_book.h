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

// What a server was asked.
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

// How an answer goes wrong.
enum class Mishap {
  None,
  Drop,      // the connection ends without an answer
  Stall,     // no answer ever comes
  HalfBody,  // the connection ends in the middle of the body
  Garbage,   // what comes is no answer
};

struct ScriptedAnswer {
  int Status = 200;
  std::string Body;
  HeaderList Headers;
  Mishap Fault = Mishap::None;
  int Frames = 0;              // later than at once
  double Seconds = 0;          // later than at once, following the time scale
  std::size_t ChunkBytes = 0;  // the body comes in pieces of this size, one a frame
  bool HidesLength = false;    // the headers don't tell how long the body is
};

// What a test's server answers, and what it was asked. A route is a method and a path, or a whole address without its
// query, where "*" stands for anything: "POST /missions", "GET /games/*", "* https://cdn.example/*".
//
//   backend.Answer("POST /missions", "missions/expired_chase.json");
//   backend.AnswerOnce("GET /ping", {.Status = 503});
//   backend.Answer("GET /games/*", [](const SentRequest& request) { return ScriptedAnswer{.Body = request.Path}; });
class AnswerBook {
 public:
  // Where the files are that answers are read from.
  explicit AnswerBook(std::string folder = ".") : _folder(std::move(folder)) {}

  // From now on. Where several routes match, the newest answers.
  void Answer(std::string route, ScriptedAnswer answer);
  template <std::convertible_to<std::string> File>
  void Answer(std::string route, const File& file) {
    Answer(std::move(route), FromFile(file));
  }
  template <std::invocable<const SentRequest&> Find>
  void Answer(std::string route, Find find) {
    AddHandler(std::move(route), std::move(find));
  }

  // The next request of that route that nothing else was lined up for.
  void AnswerOnce(std::string route, ScriptedAnswer answer);
  template <std::convertible_to<std::string> File>
  void AnswerOnce(std::string route, const File& file) {
    AnswerOnce(std::move(route), FromFile(file));
  }

  // The text of an answer file.
  std::string Read(const std::string& file) const;

  // What was asked, in order.
  std::vector<SentRequest> Sent(const std::string& route = "*") const;
  // The same, and forgets them: for a server that runs long.
  std::vector<SentRequest> TakeSent();
  // The requests that no route matched, a line each; they were answered with 404.
  std::string Unexpected() const;

 protected:
  // Notes the request and finds its answer. On any thread.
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
