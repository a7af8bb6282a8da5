#include "engine/testing/device/fake_web_view.h"

#include <algorithm>

#include "base/exception.h"

namespace qs {

void FakeWebView::Evaluate(const std::string& script, AnswerCallback answered) {
  Scripts.push_back(script);
  if (answered) _questions.push_back({script, std::move(answered)});
}

IWebView::AnswerCallback FakeWebView::Take(const std::string& part) {
  const auto found = std::ranges::find_if(
      _questions, [&](const Question& each) { return each.Script.find(part) != std::string::npos; });
  if (found == _questions.end())
    throw InvalidOperationException("No script with \"" + part + "\" waits for an answer.");
  AnswerCallback answered = std::move(found->Answered);
  _questions.erase(found);
  return answered;
}

void FakeWebView::Answer(const std::string& part, const std::string& data, const std::string& resultCode) {
  const WebViewAnswer answer{.Identifier = "test", .ResultCode = resultCode, .Data = data};
  Take(part)(&answer);
}

void FakeWebView::AnswerNothing(const std::string& part) { Take(part)(nullptr); }

std::shared_ptr<IWebView> FakeWebViews::Create(const WebViewOptions& options) {
  const auto view = std::make_shared<FakeWebView>();
  view->Options = options;
  _last = view;
  ++CreatedCount;
  return view;
}

}  // namespace qs
