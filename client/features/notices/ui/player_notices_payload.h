#pragma once

#include <exception>
#include <memory>
#include <utility>

#include "base/completion_source.h"
#include "client/features/notices/player_notice.h"

namespace qs::assets {
class ICachedTexture;
}

namespace qs::notices {

// What a notice's popup shows, and how the popup reports its outcome. Only the first outcome counts.
class PlayerNoticesPayload {
 public:
  PlayerNoticesPayload(std::shared_ptr<const PlayerNotice> notice,
                       std::shared_ptr<assets::ICachedTexture> backgroundImage)
      : PlayerNotice(std::move(notice)), BackgroundImage(std::move(backgroundImage)) {}

  const std::shared_ptr<const PlayerNotice> PlayerNotice;
  const std::shared_ptr<assets::ICachedTexture> BackgroundImage;  // may be null

  // Returns whether the client must restart now. If not, the notice has seen to it.
  Task<bool> WaitForUserInput() const { return _outcome.GetTask(); }

  // After either of these two the client restarts, which removes the popup.
  void SetSuccess() { _outcome.TrySetResult(true); }
  void SetFailure(std::exception_ptr failure) { _outcome.TrySetException(std::move(failure)); }
  void RestartHandledByNotice() { _outcome.TrySetResult(false); }

 private:
  CompletionSource<bool> _outcome;
};

}  // namespace qs::notices
