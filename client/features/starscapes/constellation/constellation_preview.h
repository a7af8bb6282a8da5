#pragma once

#include <string>
#include <vector>

#include "client/features/starscapes/assets/starscapes_constellation_configuration.h"

namespace qs::starscapes {

// The stars and lines of a layout, for those who author it. All look as their templates do.
struct ConstellationPreview {
  struct Kind {
    const GameObject& Template;
    GameObject& Container;
  };

  // Names each part after its template, the separator and its index. Skips a line to a star that doesn't exist.
  ConstellationPreview(const std::vector<Vector3>& positions, const RecordList<StarscapesLinearLineData>& lines,
                       Kind star, Kind line, const std::string& separator);

  std::vector<GameObject*> Stars;
  std::vector<GameObject*> Lines;
};

}  // namespace qs::starscapes
