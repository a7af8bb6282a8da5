#pragma once

#include <exception>
#include <memory>
#include <optional>
#include <utility>

#include "base/completion_source.h"
#include "client/core/errors/error.h"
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

  // Returns what went wrong, if anything.
  Task<std::optional<errors::Error>> WaitForUserInput() const { return _outcome.GetTask(); }

  // After either of these the client restarts, which removes the popup. The player can read the error before.
  void SetSuccess() { _outcome.TrySetResult(std::nullopt); }
  void SetFailure(std::exception_ptr failure, errors::CataloguedError error = errors::Error::ApplicationStart) {
    _outcome.TrySetResult(error().CloneWithException(std::move(failure)));
  }

 private:
  CompletionSource<std::optional<errors::Error>> _outcome;
};

}  // namespace qs::notices
