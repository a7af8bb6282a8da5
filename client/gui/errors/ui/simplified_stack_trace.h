#pragma once

#include <string>
#include <string_view>

namespace qs::errors {

// One line that is short enough for a popup: "ShopModel.Load ShopPresenter.Open ".
std::string SimplifiedStackTrace(std::string_view stackTrace);

}  // namespace qs::errors
