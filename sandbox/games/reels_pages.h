#pragma once

#include <memory>

#include "engine/native/web_view.h"

namespace qs::sandbox {

// The platform's web views, except that the empty page that the client opens for a script game can play one: see
// reels_game.h.
class ReelsPages final : public IWebViews {
 public:
  explicit ReelsPages(std::shared_ptr<IWebViews> others) : _others(std::move(others)) {}
  // Takes the place of the current web views.
  static std::shared_ptr<ReelsPages> Install();

  std::shared_ptr<IWebView> Create(const WebViewOptions& options) override;

  // The game that was opened last stops for good, as if its page had crashed.
  void Crash();

 private:
  class Page;

  const std::shared_ptr<IWebViews> _others;
  std::weak_ptr<Page> _last;
};

}  // namespace qs::sandbox
