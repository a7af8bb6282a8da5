/*
 * Shows a CRM's picture in its own proportions: 1000 by 500 pixels give a ratio of 2.
 */
#include "client/features/crm/popups/crm_with_image_view.h"

#include <utility>

#include "engine/graphics/texture.h"

namespace qs::crm {

void CrmWithImageView::SetImage(std::shared_ptr<Texture> texture) {
  // Without a texture the previous ratio stays.
  if (texture) ImageFitter->AspectRatio = static_cast<float>(texture->Width()) / texture->Height();
  Image->SetTexture(std::move(texture));
  Image->SetColor({1, 1, 1, 1});
}

}  // namespace qs::crm
