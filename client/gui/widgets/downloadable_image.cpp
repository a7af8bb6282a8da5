/*
 * Holds a shared cached texture only between start and destruction, and shows the image once the
 * texture reports that it has loaded. A texture set before OnStart waits in the field until
 * Subscribe runs there; a later one is subscribed at once.
 */
#include "client/gui/widgets/downloadable_image.h"

#include "base/object.h"
#include "client/core/assets/cached_texture.h"
#include "engine/graphics/texture.h"
#include "engine/ui/fitters.h"

namespace qs::widgets {

void DownloadableImage::SetCachedTexture(std::shared_ptr<assets::ICachedTexture> texture) {
  // Setting the same texture again keeps the visible picture instead of hiding it.
  if (_cachedTexture == texture) return;
  Image->Owner().SetActive(false);
  Unsubscribe();
  _cachedTexture = std::move(texture);
  Subscribe();
}

void DownloadableImage::OnCreated() { Image->Owner().SetActive(false); }

void DownloadableImage::OnStart() {
  _isStarted = true;
  Subscribe();
}

void DownloadableImage::OnDestroyed() { Unsubscribe(); }

void DownloadableImage::Subscribe() {
  if (!_cachedTexture || !_isStarted || _isSubscribed) return;
  _isSubscribed = true;
  _cachedTexture->Retain();
  _cachedTexture->AddTextureLoadedCallback({this, &DownloadableImage::Show});
}

void DownloadableImage::Unsubscribe() {
  if (!_cachedTexture || !_isSubscribed) return;
  _isSubscribed = false;
  // The local pointer keeps the texture alive until Release, which balances the Retain in
  // Subscribe.
  const auto texture = std::exchange(_cachedTexture, nullptr);
  texture->RemoveTextureLoadedCallback({this, &DownloadableImage::Show});
  texture->Release();
}

void DownloadableImage::Show(std::shared_ptr<Texture> texture) {
  Image->Owner().SetActive(true);
  Image->SetTexture(texture);
  auto* fitter = Image->Owner().Get<AspectRatioFitter>();
  // The height check prevents a division by zero; a 512 by 256 picture gives a ratio of 2.
  if (ShouldSetNativeSizeOnLoaded && fitter && texture->Height() > 0) {
    fitter->AspectRatio = static_cast<float>(texture->Width()) / static_cast<float>(texture->Height());
  }
  ImageDownloaded();
}

}  // namespace qs::widgets

template class qs::KnownComponent<qs::widgets::DownloadableImage>;
