#pragma once

#include <memory>

#include "base/event.h"
#include "engine/ui/image.h"

namespace qs::assets {
class ICachedTexture;
}

namespace qs::widgets {

// Shows a downloaded picture, and nothing until it has arrived. Images with the same picture share one copy.
class DownloadableImage : public Component {
 public:
  Ref<RawImage> Image{"_rawImage"};
  Setting<bool> ShouldSetNativeSizeOnLoaded{"_shouldSetNativeSizeOnLoaded"};  // takes the picture's aspect ratio

  Event<> ImageDownloaded;

  // Null removes the current picture.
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
