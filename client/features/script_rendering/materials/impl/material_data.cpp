/*
 * Decodes the announcement of a material in a load message, whose first word is the type. Only
 * mask materials are read further; for other types, NameOf() supplies a name for the log.
 */
#include "client/features/script_rendering/materials/impl/material_data.h"

#include "base/exception.h"
#include "client/features/script_rendering/materials/mask_material.h"

namespace qs::script_rendering {

std::string MaterialData::NameOf(std::uint32_t type) {
  constexpr auto kFirst = static_cast<std::uint32_t>(EAssetType::Texture);
  // Must keep the order of EAssetType, as the index is the distance from Texture: 4100 - 4096 = 4
  // is MaskMaterial, while 4104 is past the end and gives "4104".
  constexpr const char* kNames[] = {"Texture",      "Font",      "VideoTexture",        "ImageSequence",
                                    "MaskMaterial", "AudioClip", "ComplexMaskMaterial", "SkeletonMaterial"};
  return type >= kFirst && type - kFirst < std::size(kNames) ? kNames[type - kFirst] : std::to_string(type);
}

std::shared_ptr<MaskMaterial> MaterialData::CreateMaterial(std::span<const std::uint32_t> words, std::size_t& offset) {
  if (offset >= words.size()) throw FormatException("The load message is cut off.");
  const auto type = static_cast<EAssetType>(words[offset++]);
  return type == EAssetType::MaskMaterial ? script_rendering::MaskMaterial::Create(words, offset) : nullptr;
}

}  // namespace qs::script_rendering
