/*
 * Gives no discount by default: rate 1, and no count qualifies.
 */
namespace Serial.Template.Management;

partial class ShopDiscountData
{
    public virtual float GetDiscountPercent(int count) => 1;

    public virtual bool IsBuyDiscountCount(int price, int count) => false;
}
