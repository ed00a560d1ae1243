/*
 * Fills a button's icon, text and price from the product table.
 */
#include "game/shop/purchases/discount_button.h"

#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/shop/purchases/in_app_data.h"

namespace play {

DEFINE(DiscountButton)

void DiscountButton::Common(int productIndex) { price->SetText(InAppData::PriceOf(productIndex)); }

void DiscountButton::ShowNoDiscount(int productIndex, std::string_view backupDescription) {
  // at() requires a bill id that is in the table. The backup text appears only if the product has
  // no description of its own.
  const InAppProfile& product = InAppData::inAppData().at(productIndex);
  icon->SetSprite(product.iconName);
  description->SetText(product.description.empty() ? backupDescription : product.description);
  Common(productIndex);
}

}  // namespace play
