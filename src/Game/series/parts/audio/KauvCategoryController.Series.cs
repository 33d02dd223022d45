/*
 * Passes the stop of a category to API by its handle.
 */
using KAUV;

partial class KauvCategoryController
{
    public int Number => info_.Number;

    public void Stop(float fadeTime) => API.kauvCategoryStop(hcategory_, fadeTime);
}
