/*
 * Compiles the schema builders of orders, requests and trucks. An error about a field's type
 * surfaces here, at the line of its document, because this is where the field's shape is looked
 * up.
 */
#include "game/configuration/documents/Orders.h"
#include "game/configuration/documents/Requests.h"
#include "game/configuration/documents/Trucks.h"
#include "game/configuration/schemas/SchemaBuilder.h"

namespace cfg {

// A described field's C++ name is also the key its member starts with, so renaming a field changes
// the name by which the table knows it.
template Schema BuildSchema<OrderSlot>();
template Schema BuildSchema<RequestOrderData>();
template Schema BuildSchema<RequestOrderPile>();
template Schema BuildSchema<Order>();
template Schema BuildSchema<OrderUniqueItems>();
template Schema BuildSchema<TimeCappedOrders>();
template Schema BuildSchema<OrdersProgress>();
template Schema BuildSchema<OrdersProgressItems>();
template Schema BuildSchema<OrderSettings>();

template Schema BuildSchema<GeneratedRequestType>();
template Schema BuildSchema<GeneratedRequestTypeComponent>();
template Schema BuildSchema<RequestQueue>();
template Schema BuildSchema<RequestPrice>();
template Schema BuildSchema<RequestRecipe>();
template Schema BuildSchema<FarmRequestLevel>();
template Schema BuildSchema<StartingRequest>();
template Schema BuildSchema<PredefinedRequest>();
template Schema BuildSchema<RequestGeneratorSettings>();
template Schema BuildSchema<RequestVisualSettings>();

// A field left out of its type's description compiles without complaint, but is absent from the
// table.
template Schema BuildSchema<TruckDelay>();
template Schema BuildSchema<TruckSettings>();
template Schema BuildSchema<SalesConfiguration>();
template Schema BuildSchema<TruckRequest>();
template Schema BuildSchema<TruckRequestData>();
template Schema BuildSchema<TruckStartRequest>();
template Schema BuildSchema<DirectorEventReward>();
template Schema BuildSchema<DirectorEventOrder>();
template Schema BuildSchema<DirectorEventSettings>();

}  // namespace cfg
