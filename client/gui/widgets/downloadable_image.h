#pragma once

#include <memory>

#include "base/event.h"
#include "engine/ui/image.h"

namespace qs::assets {
class ICachedTexture;
}

namespace qs::widgets {

// Shows a picture that is downloaded, and nothing until it is there. All images with the same picture share one.
class DownloadableImage : public Component {
 public:
  Ref<RawImage> Image{"_rawImage"};
  Setting<bool> ShouldSetNativeSizeOnLoaded{"_shouldSetNativeSizeOnLoaded"};  // takes the picture's aspect ratio

  Event<> ImageDownloaded;

  // None takes away the picture that is there.
  void SetCachedTexture(std::shared_ptr<assets::ICachedTexture> texture);

 private:
  void OnCreated() override;
  void OnStart() override;
  void OnDestroyed() override;

  void Subscribe();
  void Unsubscribe();
  void Show(std::shared_ptr<Texture> texture);

  std::shared_ptr<assets::ICachedTexture> _cachedTexture;
  bool _isStarted = false;
  bool _isSubscribed = false;
};

}  // namespace qs::widgets
