/*
 * Builds the stars before the lines, because each line takes its place, angle and length from two
 * stars that already stand where they belong.
 */
#include "client/features/starscapes/constellation/constellation_preview.h"

#include "client/features/starscapes/constellation/star_items.h"

namespace qs::starscapes {

ConstellationPreview::ConstellationPreview(const std::vector<Vector3>& positions,
                                           const RecordList<StarscapesLinearLineData>& lines, Kind star, Kind line,
                                           const std::string& separator) {
  const auto add = [&](const Kind& kind, std::size_t index) {
    GameObject& part = Instantiate(kind.Template, &kind.Container);
    part.SetName(kind.Template.Name() + separator + std::to_string(index));
    return &part;
  };
  for (std::size_t i = 0; i < positions.size(); ++i) {
    Stars.push_back(add(star, i));
    Stars.back()->Rect().SetLocalPosition(positions[i]);
  }
  for (std::size_t i = 0; i < lines.size(); ++i) {
    if (!lines[i].Joins(Stars.size())) continue;
    Lines.push_back(add(line, i));
    LayOutBetweenStars(Lines.back()->Rect(), Stars[lines[i].StarAIndex]->Rect(), Stars[lines[i].StarBIndex]->Rect());
  }
}

}  // namespace qs::starscapes
