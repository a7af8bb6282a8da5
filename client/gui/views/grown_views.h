#pragma once

#include <memory>
#include <string_view>

namespace qs {
class GameObject;
}

namespace qs::views {

// The skeleton that stands in for the template of a catalogued view, or of the prompt to turn the device. None where no
// row has that template, or where the client lacks the row's class.
std::shared_ptr<GameObject> GrowFromCatalogue(std::string_view location);

}  // namespace qs::views
