#pragma once

#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/native/web_view.h"

namespace qs {

// A page that the test controls: the test raises its events, and answers its scripts in any order or never.
//
//   auto view = web.Last();
//   view->PageLoaded(200, view->Url);
//   view->Answer("functionCheck", "true");
class FakeWebView final : public IWebView {
 public:
  WebViewOptions Options;
  std::optional<Rectangle> Frame;
  bool IsVisible = false;
  std::string Url;
  bool IsStopped = false;
  bool IsCacheCleared = false;
  std::set<std::string> UrlSchemes;
  std::vector<std::string> Scripts;

  // Answers the oldest pending script that contains `part`. Throws if no script matches.
  void Answer(const std::string& part, const std::string& data, const std::string& resultCode = "0");
  void AnswerNothing(const std::string& part);

  void SetOptions(const WebViewOptions& options) override { Options = options; }
  void SetFrame(const Rectangle& frame) override { Frame = frame; }
  void Show(float) override { IsVisible = true; }
  void Hide() override { IsVisible = false; }
  void Load(const std::string& url) override { Url = url; }
  void Stop() override { IsStopped = true; }
  void ClearCache() override { IsCacheCleared = true; }
  void AddUrlScheme(const std::string& scheme) override { UrlSchemes.insert(scheme); }
  void RemoveUrlScheme(const std::string& scheme) override { UrlSchemes.erase(scheme); }
  void Evaluate(const std::string& script, AnswerCallback answered) override;

 private:
  struct Question {
    std::string Script;
    AnswerCallback Answered;
  };
  AnswerCallback Take(const std::string& part);

  std::vector<Question> _questions;
};

class FakeWebViews final : public IWebViews {
 public:
  std::shared_ptr<IWebView> Create(const WebViewOptions& options) override;

  // The view created last; null once the client has closed it.
  std::shared_ptr<FakeWebView> Last() const { return _last.lock(); }
  int CreatedCount = 0;

 private:
  std::weak_ptr<FakeWebView> _last;
};

}  // namespace qs
