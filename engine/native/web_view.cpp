/*
 * Stands in for a web view on devices that have none: a view ignores its settings, answers Load
 * with a Failed event and Evaluate with null, and posts both answers so that neither is raised
 * inside the call.
 */
#include "engine/native/web_view.h"

#include "base/main_thread.h"

namespace qs {
namespace {

class NoWebView final : public IWebView, public std::enable_shared_from_this<NoWebView> {
 public:
  void SetOptions(const WebViewOptions&) override {}
  void SetFrame(const Rectangle&) override {}
  void Show(float) override {}
  void Hide() override {}
  void Load(const std::string& url) override {
    // Holds the view weakly, so a view destroyed before the task runs raises nothing.
    MainThread::Post([weak = weak_from_this(), url] {
      if (const auto view = weak.lock()) view->Failed(0, "This device cannot show " + url);
    });
  }
  void Stop() override {}
  void ClearCache() override {}
  void AddUrlScheme(const std::string&) override {}
  void RemoveUrlScheme(const std::string&) override {}
  void Evaluate(const std::string&, AnswerCallback answered) override {
    if (answered) MainThread::Post([answered = std::move(answered)] { answered(nullptr); });
  }
};

}  // namespace

std::shared_ptr<IWebView> NoWebViews::Create(const WebViewOptions&) { return std::make_shared<NoWebView>(); }

}  // namespace qs
