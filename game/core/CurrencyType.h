#pragma once

/// What can be paid with. Lp is earned in the canteen.
enum class CurrencyType
{
    Lp,
    Crystal,
    Ticket
};
