/*
 * Plays a downloadable picture whose arrival or failure the test triggers by hand. Arrival reaches
 * users in three ways, namely the stored picture, the callbacks and the promise, while a failure
 * shows only in the promise and its state.
 */
#pragma once

#include "base/event.h"
#include "client/core/assets/cached_texture.h"

namespace qs::assets {

// An image that is either loaded from the start or finishes downloading when the test says so.
class FakeCachedTexture final : public Object, public ICachedTexture {
 public:
  explicit FakeCachedTexture(std::shared_ptr<Texture> picture = nullptr) {
    // The promise already exists here, since default member initialisers run before the
    // constructor's body.
    if (picture) Arrive(std::move(picture));
  }

  std::string Address;
  int Holders = 0;
  std::shared_ptr<Texture> Picture;
  Event<std::shared_ptr<Texture>> Loaded;

  void Arrive(std::shared_ptr<Texture> picture) {
    // Stored first, so that a callback which calls GetTexture already finds the picture.
    Picture = std::move(picture);
    Loaded(Picture);
    _download->Dispatch(Picture);
  }
  void Fail() { _download->ReportFail(std::make_exception_ptr(IoException("The picture did not come"))); }

  std::shared_ptr<Texture> GetTexture() const override { return Picture; }
  const std::string& Url() const override { return Address; }
  bool DownloadFailed() const override { return _download->State() == PromiseState::Failed; }
  std::shared_ptr<IPromise<std::shared_ptr<Texture>>> DownloadPromise() const override { return _download; }
  void Retain() override { ++Holders; }
  // Only counts: nothing is freed at zero, and a test can compare Holders to find an unbalanced
  // release.
  void Release() override { --Holders; }
  void AddTextureLoadedCallback(LoadedCallback callback) override {
    Loaded += callback;
    // A late subscriber is called at once, and stays subscribed for a further Arrive.
    if (Picture) callback(Picture);
  }
  void RemoveTextureLoadedCallback(const LoadedCallback& callback) override { Loaded -= callback; }

 private:
  const std::shared_ptr<Promise<std::shared_ptr<Texture>>> _download = Make<Promise<std::shared_ptr<Texture>>>();
};

}  // namespace qs::assets
