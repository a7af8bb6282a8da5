/*
 * Decodes an asset's raw bytes anew on each call, keeping no decoded text.
 */
#include "engine/assets/text_asset.h"

#include "engine/files/files.h"

namespace qs {

std::string TextAsset::Text() const { return DecodeText(Bytes); }

}  // namespace qs
